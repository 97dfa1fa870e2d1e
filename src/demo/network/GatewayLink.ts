import { createServer, type Server, type Socket } from "node:net";
import { parseRecord, recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { encodeFrame, FrameReader, type GatewayFrame, isHeartbeat } from "#app/communication/command/frames";
import { listen } from "../../host/listen";
import { type DemoHome, NOTICE_TOPIC } from "../home/DemoHome";
import { type Listener, listenUdpJson } from "./datagrams";

const HEARTBEAT_MS = 10_000;
const NO_SUCH_SCENE = 1;

/** Notices about zones, which gateways send, too. */
const ZONE_NOTICES = ["addDefence", "updateDefence", "delDefence", "updateDefenceListState"];

/** The first gateway of the home, as phones in the home network reach it. It requires no password. */
export class GatewayLink {
  #running?: { finder: Listener; server: Server };
  /** The connected phones, each with whether it has replied to the last heartbeat. */
  readonly #phones = new Map<Socket, boolean>();

  constructor(
    public ports: { discovery: number; gateway: number },
    private readonly home: DemoHome,
  ) {
    home.onMessage = (topic, message) => {
      if (topic === NOTICE_TOPIC && ZONE_NOTICES.includes(message["cmd"]))
        this.#send(`local/${this.#key}/${this.#key}`, message);
      // Only reports of devices behind this gateway.
      if (topic.startsWith(`${this.#key}/`)) this.#send(`local/${topic}`, message);
    };
  }

  /** `undefined` if the user has unbound all gateways. */
  get #key(): string | undefined {
    const [key] = this.home.house.gateways.keys();
    return key;
  }

  async start(): Promise<void> {
    if (this.#running) return;
    const server = createServer({ noDelay: true }, (phone) => this.#join(phone));
    const gateway = await listen(server, this.ports.gateway);
    const finder = await listenUdpJson(this.ports.discovery, ({ cmd }, answer) => {
      const deviceKey = this.#key;
      if (deviceKey && cmd === "getAllGateway") answer({ deviceKey });
    }).catch((error) => {
      server.close();
      throw error;
    });
    this.#running = { finder, server };
    this.ports = { gateway, discovery: finder.port };
  }

  /** Simulates a gateway that loses power. */
  async close(): Promise<void> {
    const running = this.#running;
    if (!running) return;
    this.#running = undefined;
    for (const phone of this.#phones.keys()) phone.destroy();
    running.finder.close();
    await new Promise((done) => running.server.close(done));
  }

  #send(topic: string, message: Fields): void {
    for (const phone of this.#phones.keys()) phone.write(encodeFrame({ topic, payload: JSON.stringify(message) }));
  }

  #join(phone: Socket): void {
    const reader = new FrameReader();
    this.#phones.set(phone, true);
    const beat = () => {
      const hasReplied = this.#phones.get(phone);
      this.#phones.set(phone, false);
      if (hasReplied) phone.write(encodeFrame({ topic: "", payload: "" }));
      else phone.destroy();
    };
    const timer = setInterval(beat, HEARTBEAT_MS);
    phone.on("error", () => {});
    phone.on("close", () => {
      clearInterval(timer);
      this.#phones.delete(phone);
    });
    phone.on("data", (bytes) => {
      for (const frame of reader.read(bytes)) {
        if (isHeartbeat(frame)) this.#phones.set(phone, true);
        else this.home.schedule(0, () => this.#receive(frame));
      }
      if (reader.isBroken) phone.destroy();
    });
    beat();
  }

  #receive({ topic, payload }: GatewayFrame): void {
    const command = parseRecord(payload);
    const prefix = `local/${this.#key}/`;
    if (!command || !topic.startsWith(prefix)) return;
    const isForGateway = topic === `${prefix}${this.#key}/command`;
    if (isForGateway && this.home.faultsOf(this.#key!).silent) return;
    if (!isForGateway || !this.#execute(command)) this.home.receive(topic.slice("local/".length), payload);
  }

  /** Arms and disarms zones, and notifies all phones of their state. */
  #turnZones(changes: Fields[]): void {
    const { house, alarmSystem } = this.home;
    const defenceList = changes.flatMap(({ defenceId, defenceState }) => {
      const zone = house.zones.get(String(defenceId));
      if (!zone) return [];
      if (defenceState === "enable" || defenceState === "disable") alarmSystem.setZoneState(zone, defenceState);
      return [{ defenceId, defenceState: zone.state }];
    });
    this.home.sendNotice("updateDefenceListState", undefined, { defenceList });
  }

  /** Executes a command that only gateways support. Returns false for any other command. */
  #execute(command: Fields): boolean {
    switch (command["cmd"]) {
      case "updateDefenceListState":
        this.#turnZones(recordsIn(command["defenceList"]));
        return true;
      case "clickScene":
        this.#click(command);
        return true;
      default:
        return false;
    }
  }

  #click({ sno, data }: Fields): void {
    const scene = this.home.house.scenes.get(String(data?.["sceneId"]));
    if (scene) this.home.run(scene);
    const answer = { ...data, errorCode: scene ? 0 : NO_SUCH_SCENE };
    this.#send(`local/${this.#key}/${this.#key}`, { cmd: "clickScene", sno, data: answer });
  }
}
