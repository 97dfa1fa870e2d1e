import { localTime } from "../clock/localTime";
import type { Device } from "../devices/Device";
import type { Home } from "../home/Home";
import { inCurrentLanguage } from "../language/inLanguage";
import { filmOf, vendorOf } from "./cameraState";
import { vendors } from "./models";
import { cameraImageUrl } from "./pictures";
import { recordingsOf } from "./recordings";
import { reportsMotion } from "./reportsMotion";

const MOTION_TEXT = "检测到有人移动";

export const camerasOf = ({ house }: Home): Device[] => [...house.devices.values()].filter(vendorOf);

const remarkOf = (url: string): string => JSON.stringify({ body: { pictureList: [{ url }] } });

/** Simulates motion in front of a camera. Returns whether the camera reports it. */
export function simulateMotion(home: Home, camera: Device): boolean {
  const now = home.now();
  if (!home.isReachable(camera) || !reportsMotion(camera, now)) return false;
  const { push: type, movement, rest } = vendors[vendorOf(camera)!];
  const { deviceKey } = camera.record;
  home.notifyUser(
    camera,
    inCurrentLanguage("报警信息", "Movement"),
    inCurrentLanguage(MOTION_TEXT, "movement detected"),
    {
      remark: remarkOf(cameraImageUrl(filmOf(camera), localTime(now))),
      extras: { type, deviceKey },
    },
  );
  home.alarmSystem.handleReport(camera, { function: movement });
  home.alarmSystem.handleReport(camera, { function: rest });
  return true;
}

/** Recordings shorter than this (ms) were triggered by motion, so the cloud has a message for each of them. */
const MAX_MOTION_CLIP_MS = 120_000;
const DAY = 86_400_000;

/** Adds messages for the motion that the cameras have recorded since yesterday. */
export function seedMotionHistory(home: Home): void {
  const now = home.now();
  const clips = camerasOf(home).flatMap((camera) =>
    [now - DAY, now]
      .flatMap((day) => recordingsOf(camera, localTime(day).slice(0, 10), now, String))
      .filter(({ begin, end }) => new Date(end).getTime() - new Date(begin).getTime() < MAX_MOTION_CLIP_MS)
      .map(({ begin, picture }) => ({ camera, begin, picture })),
  );
  for (const { camera, begin, picture } of clips.toSorted((a, b) => a.begin.localeCompare(b.begin)))
    home.addMessage(camera, inCurrentLanguage(MOTION_TEXT, "movement detected"), remarkOf(picture), begin);
}
