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

/** Maximum delay (ms) between the reply to a command and the notice about the zone's new state. */
const LAG = 5000;
/**
 * Maximum time (ms) that a command waits for the reply to an earlier one. Then it is sent anyway: a lost connection
 * must not prevent the user from disarming.
 */
const PATIENCE = 5000;

/**
 * The commands that this phone has sent to zones, newest last. They are removed once the notice about their result must
 * have arrived.
 */
let orders: Order[] = [];

const stateIn = ({ zones }: Order, id: ZoneState["defenceId"]): string | undefined =>
  zones.find(({ defenceId }) => sameId(defenceId, id))?.defenceState;

const isOpposed = (order: Order, zones: readonly ZoneState[]): boolean =>
  zones.some(({ defenceId, defenceState }) => (stateIn(order, defenceId) ?? defenceState) !== defenceState);

/**
 * Returns whether a zone will stay in the state that it seems to have: no command of this phone for it is pending, and
 * the last one set the same state.
 */
export function isZoneStateConfirmed({ defenceId }: DefenceRecord, state: string): boolean {
  const own = orders.filter((order) => order.login === session.number && stateIn(order, defenceId) !== undefined);
  const last = own.at(-1);
  return own.every(({ isAnswered }) => isAnswered) && (!last || stateIn(last, defenceId) === state);
}

/**
 * Sends a command that arms or disarms zones. If it contradicts a pending one, it waits for the reply to that:
 * otherwise the requests could overtake each other, and the zones would end up in the earlier state.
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
