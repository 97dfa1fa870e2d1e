import { SOCKET_TEACHING, TRANSPONDER_TEACHING } from "#app/automation/remote/teaching";
import { useRemote } from "#app/automation/remote/useRemote";
import { REMOTE_CATEGORY_WATER } from "#app/catalogue/SocketRemoteData";
import type { RemoteId, RemoteKeyPress } from "#app/communication/requests/SocketHttpAddRemote";
import { AirRemote } from "./AirRemote";
import { type AirPress, type AirStatus, MODE_WIND } from "./pressAir";

/** What the cloud expects of a remote, by the device that sends its codes. */
const FORMS = {
  socket: {
    ...SOCKET_TEACHING,
    matched: {},
    // Not an air conditioner's category, but the one that the cloud has always got.
    learned: { categoryId: REMOTE_CATEGORY_WATER },
  },
  transponder: {
    ...TRANSPONDER_TEACHING,
    matched: { keyCode: 1 },
    learned: {},
  },
};

/** A learned code stands for a whole state, and is filed under on or off. A fan has no degrees. */
function learnedPress({ acStatus }: AirPress): RemoteKeyPress {
  const { acTemp, ...rest } = acStatus;
  return { keyCode: acStatus.acPower, acStatus: acStatus.acMode === MODE_WIND ? rest : acStatus };
}

interface CloudAirProps {
  remote: RemoteId;
  form: keyof typeof FORMS;
  isMatched: boolean | undefined;
  status: AirStatus;
  /** The air conditioner has been told to change. */
  change(news: Partial<AirStatus>): void;
  wheels?: AirStatus;
}

/** An air conditioner's remote that the cloud holds. */
export function CloudAir({ remote, form, isMatched, change, ...look }: CloudAirProps) {
  const { unlearned, again, matched, learned } = FORMS[form];
  const { send, teach, views } = useRemote({
    remote,
    isMatched,
    unlearned,
    again,
    sent: ({ acStatus }) => change(acStatus as Partial<AirStatus>),
  });
  const tap = (press: AirPress) => send(isMatched ? { ...press, ...matched } : { ...learnedPress(press), ...learned });
  // There is nothing to teach a code set: a long press sends nothing.
  const hold = (press: AirPress) => void (isMatched || teach(learnedPress(press)));
  return (
    <>
      <AirRemote {...look} tap={tap} hold={hold} />
      {views}
    </>
  );
}
