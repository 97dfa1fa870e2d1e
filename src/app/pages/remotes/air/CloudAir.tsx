import { SOCKET_TEACHING_HINTS, TRANSPONDER_TEACHING_HINTS } from "#app/automation/remote/teaching";
import { useRemote } from "#app/automation/remote/useRemote";
import { REMOTE_CATEGORY_WATER } from "#app/catalogue/SocketRemoteData";
import type { RemoteId, RemoteKeyPress } from "#app/communication/requests/SocketHttpAddRemote";
import { AirRemote } from "./AirRemote";
import { type AirKeyPress, type AirStatus, MODE_WIND } from "./airStatus";

/** Fields and texts that differ by the device that sends the codes. */
const VARIANTS = {
  socket: {
    ...SOCKET_TEACHING_HINTS,
    matched: {},
    // The category isn't that of air conditioners, but the cloud has always received this one.
    learned: { categoryId: REMOTE_CATEGORY_WATER },
  },
  transponder: {
    ...TRANSPONDER_TEACHING_HINTS,
    matched: { keyCode: 1 },
    learned: {},
  },
};

/**
 * Returns the request for a learned code. Each code represents a complete state, and is stored under on or off.
 * Ventilation has no temperature.
 */
function learnedPress({ acStatus }: AirKeyPress): RemoteKeyPress {
  const { acTemp, ...rest } = acStatus;
  return { keyCode: acStatus.acPower, acStatus: acStatus.acMode === MODE_WIND ? rest : acStatus };
}

interface CloudAirProps {
  remote: RemoteId;
  variant: keyof typeof VARIANTS;
  isMatched: boolean | undefined;
  status: AirStatus;
  /** Called when a new state was sent to the air conditioner. */
  change(changes: Partial<AirStatus>): void;
  wheels?: AirStatus;
}

/** Remote of an air conditioner that is stored in the cloud. */
export function CloudAir({ remote, variant, isMatched, change, ...look }: CloudAirProps) {
  const { unlearned, again, matched, learned } = VARIANTS[variant];
  const { send, teach, views } = useRemote({
    remote,
    isMatched,
    unlearned,
    again,
    sent: ({ acStatus }) => change(acStatus as Partial<AirStatus>),
  });
  const tap = (press: AirKeyPress) =>
    send(isMatched ? { ...press, ...matched } : { ...learnedPress(press), ...learned });
  // A code set can't be taught, so a long press does nothing.
  const longPress = (press: AirKeyPress) => void (isMatched || teach(learnedPress(press)));
  return (
    <>
      <AirRemote {...look} tap={tap} longPress={longPress} />
      {views}
    </>
  );
}
