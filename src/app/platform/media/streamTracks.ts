export type VideoCode = "h264" | "h265";
type SoundCode = "pcma" | "pcmu" | "aac";

export interface Track {
  /** URL to request the track. */
  url: string;
  /** Payload type of the track's packets. */
  payload: number;
}

export interface VideoTrack extends Track {
  code: VideoCode;
  /** Parameter sets that the decoder needs before the first frame, if the description contains them. */
  sets: Uint8Array[];
}

export interface SoundTrack extends Track {
  code: SoundCode;
  rate: number;
  channels: number;
  /** Decoder configuration for AAC. */
  config: Uint8Array;
}

const CODES: Record<string, VideoCode | SoundCode> = {
  H264: "h264",
  H265: "h265",
  PCMA: "pcma",
  PCMU: "pcmu",
  "MPEG4-GENERIC": "aac",
};
/** Formats of standard payload types, which the description may omit. */
const STANDARD_FORMATS: Record<string, string> = { 0: "PCMU/8000", 8: "PCMA/8000" };

function fromBase64(text: string): Uint8Array {
  try {
    return Uint8Array.from(atob(text), (letter) => letter.charCodeAt(0));
  } catch {
    return new Uint8Array();
  }
}
const fromHex = (text: string) => Uint8Array.from(text.match(/../g) ?? [], (pair) => Number.parseInt(pair, 16));

function urlOf(base: string, control = "*"): string {
  if (/^rtsp:/i.test(control)) return control;
  return control === "*" ? base : `${base.replace(/\/$/, "")}/${control}`;
}

/** Returns the first video track and the first audio track in a server's description (SDP) that are supported. */
export function parseStreamTracks(description: string, base: string): { video?: VideoTrack; sound?: SoundTrack } {
  const tracks: { video?: VideoTrack; sound?: SoundTrack } = {};
  for (const part of description.split(/^m=/m).slice(1)) {
    const [, medium, payload] = /^(video|audio) \d+ RTP\/AVP (\d+)/.exec(part) ?? [];
    const line = (name: string) => new RegExp(`^a=${name}[: ](.*)$`, "m").exec(part)?.[1].trim();
    const [name, rate, channels = "1"] = (line(`rtpmap:${payload}`) ?? STANDARD_FORMATS[payload] ?? "").split("/");
    const code = CODES[name.toUpperCase()];
    const format = line(`fmtp:${payload}`) ?? "";
    const parameter = (field: string) => new RegExp(`(?:^|[; ])${field}=([^; ]*)`, "i").exec(format)?.[1] ?? "";
    const track = { url: urlOf(base, line("control")), payload: Number(payload) };
    if (code === "h264" || code === "h265") {
      const sets = ["sprop-vps", "sprop-sps", "sprop-pps", "sprop-parameter-sets"].flatMap((set) =>
        parameter(set).split(","),
      );
      if (medium === "video") tracks.video ??= { ...track, code, sets: sets.filter(Boolean).map(fromBase64) };
    } else if (code && medium === "audio" && Number(rate) >= 8000 && Number(rate) <= 48_000) {
      // The packets of other AAC modes have headers of other lengths.
      if (code === "aac" && parameter("sizelength") !== "13") continue;
      const config = fromHex(parameter("config"));
      tracks.sound ??= { ...track, code, rate: Number(rate), channels: Number(channels), config };
    }
  }
  return tracks;
}
