import { checkoutCameraIsInit } from "#app/communication/cameras/LeChange";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import type { useRequest } from "#app/widgets/hooks/useRequest";
import { openCameraInit, openPasswordCheck } from "./openCameraAdding";

interface PasswordQuestion {
  deviceId: string;
  /** What the page says meanwhile. */
  title: string;
  /** How long the camera may take to answer (ms). */
  timeLimit: number;
  /** What is said of an answer that nobody knows. */
  unknown: string;
  /** Goes with a camera that needs nothing more. */
  code: string;
  /** `code`: the given one, or the password that the camera has now. */
  goOn(code: string): void;
}

type Step = (navigator: Navigator, question: PasswordQuestion) => void;

/** What a LeChange camera may want before it is added, by its own number for it. */
const STEPS: ReadonlyMap<unknown, Step> = new Map<number, Step>([
  [0, (_, { code, goOn }) => goOn(code)],
  [1, (navigator, { deviceId, goOn }) => openCameraInit(navigator, { deviceId, cameraInitSuccess: goOn })],
  [2, (navigator, { deviceId, goOn }) => openPasswordCheck(navigator, { deviceId, passwordRightAction: goOn })],
]);

/** Has the user set a new camera's password, or type the one that it has. */
export function ensureCameraPassword(
  navigator: Navigator,
  ask: ReturnType<typeof useRequest>["ask"],
  question: PasswordQuestion,
): void {
  const { deviceId, title, timeLimit, unknown } = question;
  ask<{ state: unknown }>({
    title,
    isRead: true,
    send: (ok, fail) =>
      checkoutCameraIsInit(deviceId, timeLimit, (isOk, state, message) => {
        if (!isOk) fail(appText(message));
        else if (STEPS.has(state)) ok({ state });
        else fail(unknown);
      }),
    done: ({ state }) => STEPS.get(state)?.(navigator, question),
  });
}
