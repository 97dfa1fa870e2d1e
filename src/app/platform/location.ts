export interface Position {
  longitude: number;
  latitude: number;
}

const LONGEST = 20_000;
const OLDEST = 1000;
const REFUSED = 1;

/** Gets the phone's position, if the user allows it. `fail` is called with true if the user has denied it. */
export function currentPosition(ok: (position: Position) => void, fail: (refused: boolean) => void): void {
  new Promise<Position>((found, lost) => {
    if (!navigator.geolocation) return lost(REFUSED);
    navigator.geolocation.getCurrentPosition(
      ({ coords: { longitude, latitude } }) => found({ longitude, latitude }),
      ({ code }) => lost(code),
      { timeout: LONGEST, maximumAge: OLDEST },
    );
    // The browser's own timeout starts only after the user has answered its prompt.
    setTimeout(lost, LONGEST);
  }).then(ok, (reason) => fail(reason === REFUSED));
}
