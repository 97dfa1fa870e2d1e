import { checkoutCameraIsInit } from "#app/communication/cameras/LeChange";
import type { Navigator } from "#app/navigation/stack";
import type { useRequest } from "#app/widgets/hooks/useRequest";
import { openCameraInit, openPasswordCheck } from "./openCameraAdding";

interface PasswordCheck {
  deviceId: string;
  /** Text of the loading overlay. */
  title: string;
  /** Timeout (ms) for the camera's reply. */
  timeLimit: number;
  /** Error message for an unknown reply. */
  unknown: string;
  /** Passed to `proceed` if the camera needs no password. */
  code: string;
  /** Called with `code` or with the current password of the camera. */
  proceed(code: string): void;
}

type Step = (navigator: Navigator, check: PasswordCheck) => void;

/** Steps that prepare a LeChange camera for being added, by the state that the camera reports. */
const STEPS = new Map<number, Step>([
  [0, (_, { code, proceed }) => proceed(code)],
  [1, (navigator, { deviceId, proceed }) => openCameraInit(navigator, { deviceId, cameraInitSuccess: proceed })],
  [2, (navigator, { deviceId, proceed }) => openPasswordCheck(navigator, { deviceId, passwordRightAction: proceed })],
]);

/** Makes the user set the password of a new camera, or enter the existing one. */
export function ensureCameraPassword(
  navigator: Navigator,
  sendRequest: ReturnType<typeof useRequest>["sendRequest"],
  check: PasswordCheck,
): void {
  const { deviceId, title, timeLimit, unknown } = check;
  sendRequest<number>({
    title,
    isRead: true,
    send: (ok, fail) =>
      checkoutCameraIsInit(deviceId, timeLimit, (state) => (STEPS.has(state) ? ok(state) : fail(unknown)), fail),
    done: (state) => STEPS.get(state)?.(navigator, check),
  });
}
