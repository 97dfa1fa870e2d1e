import { vi } from "vitest";
import type { Fields } from "#app/base/records";
import { DemoHome } from "../home/DemoHome";
import { Homes } from "../home/Homes";
import { buildHouse } from "../house/buildHouse";
import { demoHouse } from "../house/demoHouse";
import { findTarget } from "../house/House";
import type { PushNotification } from "../network/PushService";
import type { ServerReply } from "../network/server";
import { Accounts } from "./Accounts";
import { Cloud } from "./Cloud";

export const accounts = new Accounts(() => {});
/** The home that the last `createTestHouse` has created. */
export let home: DemoHome;
export let homes: Homes;
let cloud: Cloud;
/** Notices to the phones as JSON strings, because their records may change later. */
let sentNotices: string[];
let notifications: PushNotification[];

/** Creates a new house and stops the clock. */
export function createTestHouse(plan = demoHouse, now = new Date()): void {
  vi.useFakeTimers({ now });
  homes = new Homes(
    (_, house) =>
      new DemoHome(
        house,
        (_topic, message) => void sentNotices.push(JSON.stringify(message)),
        (notification) => void notifications.push(notification),
      ),
  );
  home = homes.of(accounts.demo, buildHouse(plan));
  cloud = new Cloud(homes, accounts, { port: 1883 });
  sentNotices = [];
  notifications = [];
}

/** Sends a request: "PUT device/add", or with a complete path. Returns the body, with the result code as `code`. */
export const callCloud = (request: string, body: Fields = {}, headers: Fields = {}): Fields =>
  read(ask(request, body, headers) as ServerReply);

/** Like `callCloud`, for requests whose reply is delayed until something has happened in the home. */
export const callCloudLater = async (request: string, body: Fields): Promise<Fields> =>
  read((await ask(request, body))!);

const read = ({ headers, body }: ServerReply): Fields => ({
  code: headers!["resultcode"],
  ...JSON.parse(JSON.stringify(body ?? {})),
});

function ask(request: string, body: Fields, headers: Fields = {}) {
  const [method, path] = request.split(" ");
  const token = accounts.issue(accounts.demo, "access");
  const fullPath = path.startsWith("/") ? path : `/authsec/user/${path}`;
  return cloud.answer({ method, path: fullPath, headers: { token, ...headers }, body });
}

/** Returns the notices that were sent since the last call. */
export const takeNotices = (): Fields[] => sentNotices.splice(0).map((text) => JSON.parse(text));

/** Sends a command to a device through the broker, and returns the reply. */
export function sendCommand(device: string, command: Fields): Fields {
  const { deviceKey, gatewayDeviceKey } = findByName(device);
  home.receive(`${gatewayDeviceKey}/${deviceKey}/command`, JSON.stringify({ cmd: "write", deviceKey, ...command }));
  const [{ deviceKey: _, errorCode: __, ...answer }] = takeNotices();
  return answer;
}
export const takeNotifications = (): PushNotification[] => notifications.splice(0);
export const loadHouse = (): Fields => callCloud("PUT mobile/initial")["houseList"][0];

/** Finds a device, channel or scene by its name, as described at `findTarget`. */
export function findByName(text: string): Fields {
  const { device, channel, scene } = findTarget(home.house, text);
  return scene ?? channel ?? device!.record;
}
export const deviceKeyOf = (text: string): string => findByName(text)["deviceKey"];
export const loadedRoom = (roomName: string): Fields =>
  loadHouse()["roomList"].find((room: Fields) => room["roomName"] === roomName);

/** Returns a record as the next load of the home contains it. Notices must contain the same record. */
export function loadedRecord(field: string, id: unknown): Fields | undefined {
  const { roomList, gatewayList, sceneList, defenceList } = loadHouse();
  const inRooms = (list: string) => roomList.flatMap((room: Fields) => room[list]);
  const all = [
    ...roomList,
    ...inRooms("deviceList"),
    ...inRooms("meterList"),
    ...gatewayList,
    ...sceneList,
    ...defenceList,
  ];
  return all.find((record: Fields) => record[field] === id);
}
