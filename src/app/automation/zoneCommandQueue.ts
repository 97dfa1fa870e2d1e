import { addListener } from "#app/base/events";
import type { DefenceRecord, ZoneState } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { bindToLogin } from "#app/model/session";

interface ZoneCommand {
  zones: readonly ZoneState[];
  reply: Promise<void>;
  hasReply: boolean;
}

/** Maximum delay (ms) between the reply to a command and the notice about the zone's new state. */
const NOTICE_DELAY_MS = 5000;
/**
 * Maximum time (ms) that a command waits for the reply to an earlier one. Then it is sent anyway: a lost connection
 * must not prevent the user from disarming.
 */
const REPLY_TIMEOUT_MS = 5000;

/**
 * The commands that this phone has sent to zones, newest last. They are removed once the notice about their result must
 * have arrived.
 */
const commands = new Set<ZoneCommand>();
addListener("loginEnded", () => commands.clear());

const stateIn = ({ zones }: ZoneCommand, id: ZoneState["defenceId"]): string | undefined =>
  zones.find(({ defenceId }) => sameId(defenceId, id))?.defenceState;

const isOpposed = (command: ZoneCommand, zones: readonly ZoneState[]): boolean =>
  zones.some(({ defenceId, defenceState }) => (stateIn(command, defenceId) ?? defenceState) !== defenceState);

/**
 * Returns whether a zone will stay in the state that it seems to have: no command of this phone for it is pending, and
 * the last one set the same state.
 */
export function isZoneStateConfirmed({ defenceId }: DefenceRecord, state: string): boolean {
  const zoneCommands = [...commands].filter((command) => stateIn(command, defenceId) !== undefined);
  const last = zoneCommands.at(-1);
  return zoneCommands.every(({ hasReply }) => hasReply) && (!last || stateIn(last, defenceId) === state);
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
  const earlier = [...commands].filter((command) => !command.hasReply && isOpposed(command, zones));
  let resolveReply = () => {};
  const reply = new Promise<void>((done) => {
    resolveReply = done;
  });
  const newCommand: ZoneCommand = { zones, reply, hasReply: false };
  commands.add(newCommand);
  const markReplied = () => {
    newCommand.hasReply = true;
    resolveReply();
    setTimeout(() => commands.delete(newCommand), NOTICE_DELAY_MS);
  };
  const begin = () =>
    send(
      (reply) => {
        markReplied();
        ok(reply);
      },
      (failure) => {
        markReplied();
        fail(failure);
      },
    );
  if (earlier.length === 0) {
    begin();
    return;
  }
  const timeout = new Promise((done) => setTimeout(done, REPLY_TIMEOUT_MS));
  void Promise.race([Promise.all(earlier.map((command) => command.reply)), timeout]).then(bindToLogin(begin));
}
