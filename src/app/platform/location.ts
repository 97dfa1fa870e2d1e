export interface Position {
  longitude: number;
  latitude: number;
}

const LONGEST = 20_000;
const OLDEST = 1000;
const REFUSED = 1;

/** Where the phone is. The browser asks the user whether it may tell; `fail` learns whether that was refused. */
export function currentPosition(ok: (position: Position) => void, fail: (refused: boolean) => void): void {
  new Promise<Position>((found, lost) => {
    if (!navigator.geolocation) return lost(REFUSED);
    navigator.geolocation.getCurrentPosition(
      ({ coords: { longitude, latitude } }) => found({ longitude, latitude }),
      ({ code }) => lost(code),
      { timeout: LONGEST, maximumAge: OLDEST },
    );
    // The browser's own limit begins only when the user has answered.
    setTimeout(lost, LONGEST);
  }).then(ok, (reason) => fail(reason === REFUSED));
}
