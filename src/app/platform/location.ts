export interface Position {
  longitude: number;
  latitude: number;
}

const TIMEOUT_MS = 20_000;
const MAX_AGE_MS = 1000;
const PERMISSION_DENIED = 1;

/** Gets the phone's position, if the user allows it. `fail` is called with true if the user has denied it. */
export function currentPosition(ok: (position: Position) => void, fail: (refused: boolean) => void): void {
  new Promise<Position>((resolve, reject) => {
    if (!navigator.geolocation) return reject(PERMISSION_DENIED);
    navigator.geolocation.getCurrentPosition(
      ({ coords: { longitude, latitude } }) => resolve({ longitude, latitude }),
      ({ code }) => reject(code),
      { timeout: TIMEOUT_MS, maximumAge: MAX_AGE_MS },
    );
    // The browser's own timeout starts only after the user has answered its prompt.
    setTimeout(reject, TIMEOUT_MS);
  }).then(ok, (reason) => fail(reason === PERMISSION_DENIED));
}
