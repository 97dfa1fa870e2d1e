import { EmittertType } from "#app/base/EmittertType";
import type { Fields, Id } from "#app/base/records";
import { sameId } from "#app/base/sameId";

export const PLAY_MODES = ["normal", "circle", "shuffle", "single"];
export const MAX_VOLUME = 30;

const idOf = (media: Fields | undefined): Id | undefined => media?.["songId"] ?? media?.["id"];
const isSame = (one: Fields | undefined, other: Fields | undefined): boolean =>
  idOf(one) !== undefined && sameId(idOf(one), idOf(other)) && one?.["mediaSrc"] === other?.["mediaSrc"];

/** Initial state of a room. */
export interface RoomPlan {
  roomId: string;
  /** In Chinese. */
  roomName: string;
  isOpen: boolean;
  queue: Fields[];
}

/** A room of a music host. Its playback continues automatically. */
export class MusicRoom {
  isOpen: boolean;
  queue: Fields[];
  media?: Fields;
  playTime = 0;
  playStat: "playing" | "pause" | "stop";
  playMode = "normal";
  volume = 12;

  constructor(
    readonly plan: RoomPlan,
    /** Called after every change, to notify the phones. */
    private readonly notify: (notice: string, arg: Fields) => void,
  ) {
    this.isOpen = plan.isOpen;
    this.queue = [...plan.queue];
    this.media = this.queue[0];
    this.playStat = this.isOpen && this.media ? "playing" : "pause";
  }

  get isPlaying(): boolean {
    return this.isOpen && this.playStat === "playing";
  }

  get state(): Fields {
    const { media, playTime, playMode, volume, isOpen } = this;
    const playStat = isOpen ? this.playStat : "stop";
    const roomStat = isOpen ? "inOpened" : "inClosed";
    const devStat = isOpen ? "open" : "close";
    return { ...(media && { media }), playTime, playStat, volume, playMode, roomStat, devStat, mute: false };
  }

  #notifyMedia(): void {
    const { media, roomStat } = this.state;
    this.notify(EmittertType.kPlayingMediaDidChangeNotification, {
      roomStat,
      ...(this.isOpen && media && { media, mediaSrc: media["mediaSrc"] }),
    });
  }

  /** A room that is switched on again continues its playback. */
  setOpen(isOpen: boolean): void {
    if (isOpen === this.isOpen) return;
    this.isOpen = isOpen;
    this.#notifyMedia();
    this.notify(EmittertType.kPlayStateDidChangeNotification, { playStat: this.state["playStat"] });
  }

  setState(playStat: MusicRoom["playStat"]): void {
    this.playStat = playStat;
    this.notify(EmittertType.kPlayStateDidChangeNotification, { playStat });
  }

  seek(playTime: number): void {
    this.playTime = playTime;
    this.notify(EmittertType.kPlayTimeDidChangeNotification, { playTime });
  }

  setMode(playMode: string): void {
    this.playMode = playMode;
    this.notify(EmittertType.kPlayModeDidChangeNotification, { playMode });
  }

  setVolume(volume: number): void {
    this.volume = volume;
    this.notify(EmittertType.kVolumeDidChangeNotification, { volume });
  }

  /** Plays this from the beginning, also if the room was off. */
  start(media: Fields): void {
    this.media = media;
    this.playTime = 0;
    this.isOpen = true;
    this.#notifyMedia();
    this.setState("playing");
    this.seek(0);
  }

  get #index(): number {
    return this.queue.findIndex((other) => isSame(other, this.media));
  }

  /** Plays this. If the queue lacks it, it is inserted after the current item. */
  play(media: Fields): void {
    const queued = this.queue.find((other) => isSame(other, media));
    if (!queued) this.queue.splice(this.#index + 1, 0, media);
    this.start(queued ?? media);
  }

  playAll(queue: Fields[]): void {
    this.queue = queue;
    this.start(queue[0]);
  }

  add(list: Fields[]): void {
    this.queue.push(...list.filter((media) => !this.queue.some((other) => isSame(other, media))));
  }

  remove(list: Fields[]): void {
    this.queue = this.queue.filter((media) => !list.some((other) => isSame(other, media)));
  }

  /** Plays the next or the previous item. Returns false if the queue is empty. */
  skip(steps: 1 | -1): boolean {
    const { length } = this.queue;
    if (length === 0) return false;
    const at = this.#index;
    const far = this.playMode === "shuffle" && length > 1 ? 1 + Math.floor(Math.random() * (length - 1)) : steps;
    this.start(this.queue[(Math.max(at, steps > 0 ? at : 0) + far + length) % length]);
    return true;
  }

  /** Called every second. */
  tick(): void {
    if (!this.isPlaying || !this.media) return;
    const length = Number(this.media["duration"]);
    if (!(this.playTime + 1 >= length)) this.seek(this.playTime + 1);
    else if (this.playMode === "single") this.start(this.media);
    else if (this.playMode === "normal" && this.#index === this.queue.length - 1) {
      this.seek(0);
      this.setState("stop");
    } else if (!this.skip(1)) this.setState("stop");
  }
}
