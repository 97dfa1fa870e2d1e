import { inCurrentLanguage, inLanguage } from "../language/inLanguage";
import type { MusicHosts } from "../music/MusicHosts";
import type { MusicRoom } from "../music/MusicRoom";
import { escapeHtml, type PageSection } from "./pageLayout";

const card = ({ plan: { roomId, roomName } }: MusicRoom): string => `<figure data-room="${roomId}">
    <img alt="" hidden>
    <figcaption>
      <h3>${escapeHtml(inLanguage(roomName))}<small></small></h3>
      <b></b><span></span>
      <progress value="0"></progress>
    </figcaption>
    <button type="button" aria-pressed="false">${inCurrentLanguage("听", "Listen")}</button>
  </figure>`;

/** The rooms of the music hosts, to see and hear what they play. */
export const musicSection = ({ rooms }: MusicHosts): PageSection => ({
  title: inCurrentLanguage("音乐房间", "Music rooms"),
  content: `<p class="hint">${inCurrentLanguage(
    "音乐主机在各个房间里播放的内容。按“听”走进一个房间，再按一下离开。",
    "What the music hosts play in their rooms. Press “Listen” to step into a room, and again to leave it.",
  )}</p>
  <div class="rooms">${rooms.map(card).join("")}</div>`,
});

function roomStateOf({ state, isOpen, isPlaying, playTime, volume }: MusicRoom) {
  const {
    songId = 0,
    songName,
    sectionName,
    title,
    singer,
    categoryName = "",
    picUrl,
    duration,
  } = state["media"] ?? {};
  const statusText = isOpen ? inCurrentLanguage("已暂停", "Paused") : inCurrentLanguage("关", "Off");
  return {
    ...{ isPlaying, playTime, volume, duration: Number(duration ?? 0) },
    name: songName ?? title ?? sectionName ?? inCurrentLanguage("没有播放内容", "Nothing to play"),
    by: singer?.[0]?.name ?? singer?.name ?? categoryName,
    stands: isPlaying ? inCurrentLanguage(`音量 ${volume}`, `Volume ${volume}`) : statusText,
    cover: Buffer.from(String(picUrl ?? ""), "base64").toString(),
    // Each song has a different tune.
    tune: Number.parseInt(String(songId), 10) || 1,
  };
}

/** The current state of the rooms, for the page. */
export const musicRoomStates = ({ rooms }: MusicHosts) =>
  Object.fromEntries(rooms.map((room) => [room.plan.roomId, roomStateOf(room)]));
