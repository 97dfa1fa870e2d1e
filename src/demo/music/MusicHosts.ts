import type { Fields } from "#app/base/records";
import { MusicRoom, type RoomPlan } from "./MusicRoom";
import { randomSongs } from "./songs";

export interface MusicHost {
  deviceId: string;
  /** In Chinese. */
  deviceName: string;
  /** Time until the host replies to a search (ms). */
  after: number;
  rooms: MusicRoom[];
  /** Whether the host sends no replies and notices. */
  isSilent: boolean;
}

/** A message about a room that a host sends without a request. */
export interface MusicNotice {
  notice: string;
  sendId: string;
  arg: Fields;
}

const room = (digit: string, roomName: string, isOpen: boolean, songs: number): RoomPlan => ({
  ...{ roomId: digit.repeat(20), roomName, isOpen },
  queue: randomSongs(Number(digit), songs),
});

/** The first host belongs to the house. */
const plans = () => [
  {
    ...{ deviceId: "6C000001", deviceName: "客厅音乐", after: 0 },
    rooms: [room("1", "客厅音乐", true, 36), room("2", "餐厅音乐", false, 12)],
  },
  {
    ...{ deviceId: "6C000002", deviceName: "露台音乐", after: 3000 },
    rooms: [room("3", "露台音乐", true, 12), room("4", "花园音乐", false, 0)],
  },
];

/** The music hosts in the home network, including those that don't belong to the home. */
export class MusicHosts {
  all: MusicHost[] = [];
  /** Called with each notice of a host. */
  readonly listeners = new Set<(notice: MusicNotice, host: MusicHost) => void>();
  #timer?: NodeJS.Timeout;

  constructor() {
    this.reset();
  }

  /** Resets all hosts to their initial state. */
  reset(): void {
    this.all = plans().map(({ rooms, ...plan }) => {
      const host: MusicHost = { ...plan, rooms: [], isSilent: false };
      host.rooms = rooms.map(
        (roomPlan) =>
          new MusicRoom(roomPlan, (notice, arg) => {
            if (host.isSilent) return;
            for (const listener of this.listeners) listener({ notice, sendId: roomPlan.roomId, arg }, host);
          }),
      );
      return host;
    });
  }

  hostOf(deviceId: unknown): MusicHost | undefined {
    return this.all.find((host) => host.deviceId === deviceId);
  }

  get rooms(): MusicRoom[] {
    return this.all.flatMap(({ rooms }) => rooms);
  }

  roomOf(roomId: unknown): MusicRoom | undefined {
    return this.rooms.find(({ plan }) => plan.roomId === roomId);
  }

  /** Starts the playback time of all rooms. */
  start(): void {
    this.#timer = setInterval(() => {
      for (const each of this.rooms) each.tick();
    }, 1000);
    this.#timer.unref();
  }

  close(): void {
    clearInterval(this.#timer);
  }
}
