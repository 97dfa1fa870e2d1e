import type { DeviceRecord } from "#app/base/records";
import { REMOTE_CATEGORY_AIR, REMOTE_TYPE_LEARN } from "#app/catalogue/SocketRemoteData";
import { addRemote, getSocketDeviceInfo, type SocketRemote } from "#app/communication/requests/SocketHttpAddRemote";
import type { Fail, Ok } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";

/** What the new remotes of sockets were called that nobody has answered for, by the socket's key. */
const unanswered = new Map<string, string>();

/**
 * From the time before remotes were virtual devices: an air conditioner's, to be taught. The home doesn't tell of these:
 * after a lost answer the socket's own list is asked first, or there would be two.
 */
export function addLegacyRemote(
  { deviceKey = "", channel }: Partial<DeviceRecord>,
  name: string,
  ok: Ok<SocketRemote>,
  fail: Fail,
): void {
  const end = (remote: SocketRemote) => {
    unanswered.delete(deviceKey);
    ok(remote);
  };
  const add = () => {
    const body = { type: REMOTE_TYPE_LEARN, deviceKey, name, channel, remoteIndexId: null };
    addRemote({ ...body, category: REMOTE_CATEGORY_AIR }, end, (failure) => {
      if (!isRejection(failure)) unanswered.set(deviceKey, name);
      fail(failure);
    });
  };
  const find = (remotes: SocketRemote[]) => {
    const own = remotes.find((remote) => remote.name === unanswered.get(deviceKey));
    if (own) end(own);
    else add();
  };
  if (unanswered.has(deviceKey)) getSocketDeviceInfo(deviceKey, find, fail);
  else add();
}
