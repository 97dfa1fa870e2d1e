import type { DeviceRecord } from "#app/base/records";
import { REMOTE_CATEGORY_AIR, REMOTE_TYPE_LEARN } from "#app/catalogue/SocketRemoteData";
import { addRemote, getSocketDeviceInfo, type SocketRemote } from "#app/communication/requests/SocketHttpAddRemote";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";

/** Names of new remotes whose add request got no reply, by the socket's key. */
const unanswered = new Map<string, string>();

/**
 * Adds an air conditioner's remote in the format that was used before remotes were virtual devices. Its buttons must be
 * learned. The home data doesn't contain these remotes: after a lost reply, check the socket's own list before adding
 * one again, because that would create a duplicate.
 */
export function addLegacyRemote(
  { deviceKey = "", channel }: Partial<DeviceRecord>,
  name: string,
  ok: Ok<SocketRemote>,
  fail: Fail,
): void {
  const finish = (remote: SocketRemote) => {
    unanswered.delete(deviceKey);
    ok(remote);
  };
  const add = () => {
    const body = { type: REMOTE_TYPE_LEARN, deviceKey, name, channel, remoteIndexId: null };
    addRemote({ ...body, category: REMOTE_CATEGORY_AIR }, finish, (failure) => {
      if (!isRejection(failure)) unanswered.set(deviceKey, name);
      fail(failure);
    });
  };
  const find = (remotes: SocketRemote[]) => {
    const existing = remotes.find((remote) => remote.name === unanswered.get(deviceKey));
    if (existing) finish(existing);
    else add();
  };
  if (unanswered.has(deviceKey)) getSocketDeviceInfo(deviceKey, find, fail);
  else add();
}
