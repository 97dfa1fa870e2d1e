import { type Listener, listenUdp } from "../network/datagrams";
import { isSilence, PACKETS_PER_SECOND, soundPacket, voiceSound } from "../streams/bell";
import { startTicker } from "../streams/startTicker";
import { addressFrame, commandFrame, readFrame, STATION_COMMANDS, soundFrame } from "./stationCommands";

type Doing = "ringing" | "talking" | "watching";

interface Call {
  doing: Doing;
  station: number;
  /** The phone that talks or watches. */
  phone?: string;
}

/** Injected faults. */
interface StationFaults {
  /** Rejects requests to watch a door station. */
  busy?: boolean;
  /** Ignores all messages and sends none. */
  silent?: boolean;
  /** The door doesn't open. */
  stuck?: boolean;
}

/**
 * Videos of the door stations, by station number from 1. The same videos are used for the stations on walls, whose
 * numbers start after `WALLS`.
 */
const FILMS = ["gate", "garden", "gateNight", "gardenNight"];
const WALLS = 20_000;
const filmOf = (station: number): string | undefined => FILMS[(station > WALLS ? station - WALLS : station) - 1];

/** How each activity ends automatically: timeout (ms), and the command that is sent then. */
const ENDS: Record<Doing, [after: number, order: number]> = {
  ringing: [30_000, STATION_COMMANDS.DECLINE],
  talking: [120_000, STATION_COMMANDS.HANG_UP],
  watching: [60_000, STATION_COMMANDS.STOP_WATCHING],
};
/** Time that phones need to close another video (ms). */
const CLOSE_VIDEO_MS = 500;
const OPEN_MS = 5000;

/** The indoor station, as phones in the home network reach it. */
export class IndoorStation {
  faults: StationFaults = {};
  #listeners: Listener[] = [];
  /** Functions that send a frame to a phone, by phone. Contains the phones that have found the indoor station. */
  readonly #phones = new Map<string, (frame: Uint8Array) => void>();
  #call?: Call;
  #timers: (() => void)[] = [];
  #lock?: NodeJS.Timeout;
  #opened = 0;
  #heard = { bytes: 0, isSilent: true };

  constructor(
    public ports: { intercom: number; intercomCommands: number },
    private readonly streams: number,
  ) {}

  async start(): Promise<void> {
    const finder = await listenUdp(this.ports.intercom, (data, answer, phone) => {
      if (this.faults.silent) return;
      const frame = readFrame(data);
      if (!frame || !("order" in frame) || frame.order !== STATION_COMMANDS.SEARCH) return;
      // The first byte is the number of indoor stations in the phone's home, plus one. Phones without any aren't called.
      if ((frame.more[0] ?? 0) < 2) return;
      const isNew = !this.#phones.has(phone);
      this.#phones.set(phone, answer);
      answer(commandFrame(STATION_COMMANDS.FOUND));
      if (isNew && this.#call?.doing === "ringing") this.#showStation(this.#call.station, phone);
    });
    this.#listeners.push(finder);
    const commands = await listenUdp(this.ports.intercomCommands, (data, _, phone) => this.#receive(data, phone));
    this.#listeners.push(commands);
    this.ports = { intercom: finder.port, intercomCommands: commands.port };
  }

  close(): void {
    this.#setCall(undefined);
    clearTimeout(this.#lock);
    for (const listener of this.#listeners) listener.close();
  }

  /** The current activity, its phone, and the audio that was received in the last call. */
  get state() {
    const { doing = "idle", station, phone } = this.#call ?? {};
    const isOpen = this.#lock !== undefined;
    return { doing, station, phone, isOpen, opened: this.#opened, heard: this.#heard, phones: this.#phones.size };
  }

  /** Rings the doorbell of a station. */
  ring(station: number): void {
    if (!filmOf(station)) throw new Error(`unknown station: ${station}`);
    if (this.#call?.doing === "talking") throw new Error("a call is already active");
    const delay = this.#call ? CLOSE_VIDEO_MS : 0;
    if (this.#call) this.#send(commandFrame(STATION_COMMANDS.STOP), this.#call.phone);
    this.#setCall({ doing: "ringing", station });
    const timer = setTimeout(() => this.#showStation(station), delay);
    this.#timers.push(() => clearTimeout(timer));
  }

  /** Answers at the indoor station itself. */
  answer(): void {
    if (this.#call?.doing !== "ringing") throw new Error("no visitor is ringing");
    this.#setCall({ ...this.#call, doing: "talking" });
    this.#send(commandFrame(STATION_COMMANDS.ANSWERED));
  }

  /** Ends the current activity and notifies the phones concerned. */
  end(): void {
    if (!this.#call) return;
    const { doing, phone } = this.#call;
    this.#setCall(undefined);
    if (phone || doing === "ringing") this.#send(commandFrame(ENDS[doing][1]), phone);
  }

  #setCall(call: Call | undefined): void {
    for (const stop of this.#timers) stop();
    this.#timers = [];
    this.#call = call;
    if (!call) return;
    const timer = setTimeout(() => this.end(), ENDS[call.doing][0]);
    this.#timers.push(() => clearTimeout(timer));
  }

  /** Sends a frame to a phone. Defaults to all phones. */
  #send(frame: Uint8Array, phone?: string): void {
    if (this.faults.silent) return;
    for (const [name, send] of this.#phones) if (phone === undefined || phone === name) send(frame);
  }

  #showStation(station: number, phone?: string): void {
    this.#send(addressFrame(this.#addressOf(station)), phone);
  }

  #addressOf(station: number): string {
    return `rtsp://127.0.0.1:${this.streams}/${filmOf(station)}`;
  }

  #receive(data: Buffer, phone: string): void {
    const frame = readFrame(data);
    if (!frame || this.faults.silent || !this.#phones.has(phone)) return;
    if ("order" in frame) this.#execute(frame.order, frame.more, phone);
    else if (this.#call?.doing === "talking" && this.#call.phone === phone) {
      const { bytes, isSilent } = this.#heard;
      this.#heard = { bytes: bytes + frame.sound.length, isSilent: isSilent && isSilence(frame.sound) };
    }
  }

  #execute(order: number, more: Buffer, phone: string): void {
    const call = this.#call;
    const isOwn = call?.phone === phone;
    switch (order) {
      case STATION_COMMANDS.ANSWER:
        if (call?.doing === "ringing") this.#talk({ ...call, doing: "talking", phone });
        else if (isOwn) this.#send(commandFrame(STATION_COMMANDS.ANSWERED), phone);
        break;
      case STATION_COMMANDS.DECLINE:
      case STATION_COMMANDS.HANG_UP:
        this.#send(commandFrame(STATION_COMMANDS.ENDED), phone);
        // If a new visitor rings, a late hang-up belongs to the previous call.
        if (call?.doing === "ringing" && order === STATION_COMMANDS.DECLINE) this.end();
        else if (isOwn) this.#setCall(undefined);
        break;
      case STATION_COMMANDS.WATCH:
        this.#watch(more.length < 24 ? 0 : more.readUInt32LE(16), phone);
        break;
      case STATION_COMMANDS.STOP_WATCHING:
        this.#send(commandFrame(STATION_COMMANDS.END_HEARD), phone);
        if (isOwn) this.#setCall(undefined);
        break;
      case STATION_COMMANDS.OPEN:
        // Only a phone that sees the door can open it.
        this.#open(phone, isOwn || call?.doing === "ringing");
    }
  }

  #talk(call: Call): void {
    this.#setCall(call);
    this.#heard = { bytes: 0, isSilent: true };
    // The other phones stop ringing.
    this.#send(commandFrame(STATION_COMMANDS.ANSWERED));
    this.#timers.push(
      startTicker(PACKETS_PER_SECOND, (at) => this.#send(soundFrame(soundPacket(voiceSound, at)), call.phone)),
    );
  }

  #watch(station: number, phone: string): void {
    if (!filmOf(station)) return;
    const isFree = !this.#call || (this.#call.doing === "watching" && this.#call.phone === phone);
    if (this.faults.busy || !isFree) {
      this.#send(commandFrame(STATION_COMMANDS.BUSY), phone);
      return;
    }
    this.#setCall({ doing: "watching", station, phone });
    this.#send(commandFrame(STATION_COMMANDS.WATCHING, `${"\0".repeat(8)}${this.#addressOf(station)}\0`), phone);
    this.#showStation(station, phone);
  }

  #open(phone: string, seesDoor: boolean): void {
    const opens = seesDoor && !this.faults.stuck;
    if (opens) {
      this.#opened++;
      clearTimeout(this.#lock);
      this.#lock = setTimeout(() => {
        this.#lock = undefined;
      }, OPEN_MS);
    }
    this.#send(commandFrame(STATION_COMMANDS.OPENED, Uint8Array.of(Number(opens))), phone);
  }
}
