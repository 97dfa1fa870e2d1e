import type { DefenceRecord, ZoneState } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { session } from "#app/model/session";

interface Order {
  zones: readonly ZoneState[];
  login: number;
  answer: Promise<void>;
  isAnswered: boolean;
}

/** The home's word that a zone has turned comes so soon (ms) after the answer. */
const LAG = 5000;
/** What waits so long (ms) for an earlier answer goes out without it: nobody who disarms is kept by a lost line. */
const PATIENCE = 5000;

/** What this phone has had zones told, the newest last, until the home must have spoken of it. */
let orders: Order[] = [];

const stateIn = ({ zones }: Order, id: ZoneState["defenceId"]): string | undefined =>
  zones.find(({ defenceId }) => sameId(defenceId, id))?.defenceState;

const isOpposed = (order: Order, zones: readonly ZoneState[]): boolean =>
  zones.some(({ defenceId, defenceState }) => (stateIn(order, defenceId) ?? defenceState) !== defenceState);

/** Whether a zone that seems to be in this state stays so, as far as this phone has had a hand in it. */
export function isZoneStateConfirmed({ defenceId }: DefenceRecord, state: string): boolean {
  const own = orders.filter((order) => order.login === session.number && stateIn(order, defenceId) !== undefined);
  const last = own.at(-1);
  return own.every(({ isAnswered }) => isAnswered) && (!last || stateIn(last, defenceId) === state);
}

/**
 * Sends what turns zones. Of two requests the later may overtake, and the home would stay as it was told first: what does
 * the opposite of an earlier one waits for the answer to that.
 */
export function queueZoneCommand(
  zones: readonly ZoneState[],
  send: (ok: Ok, fail: Fail) => void,
  ok: Ok,
  fail: Fail,
): void {
  const login = session.number;
  orders = orders.filter((order) => order.login === login);
  const earlier = orders.filter((order) => !order.isAnswered && isOpposed(order, zones));
  let tell = () => {};
  const answer = new Promise<void>((done) => {
    tell = done;
  });
  const own: Order = { zones, login, answer, isAnswered: false };
  orders.push(own);
  const answered = () => {
    own.isAnswered = true;
    tell();
    setTimeout(() => {
      orders = orders.filter((order) => order !== own);
    }, LAG);
  };
  const begin = () =>
    send(
      (reply) => {
        answered();
        ok(reply);
      },
      (failure) => {
        answered();
        fail(failure);
      },
    );
  if (earlier.length === 0) {
    begin();
    return;
  }
  const patience = new Promise((done) => setTimeout(done, PATIENCE));
  void Promise.race([Promise.all(earlier.map((order) => order.answer)), patience]).then(() => {
    if (session.number === login) begin();
  });
}
