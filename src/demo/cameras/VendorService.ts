import type { Fields } from "#app/base/records";
import type { Accounts } from "../cloud/Accounts";
import type { Homes } from "../home/Homes";
import { inCurrentLanguage } from "../language/inLanguage";
import type { ServerReply, ServerRequest } from "../network/server";
import type { CameraOperation } from "./CameraOperation";
import { ezvizOpenApi } from "./ezvizOpenApi";
import { ezvizOperations } from "./ezvizOperations";
import { leChangeOperations } from "./leChangeOperations";
import { type Vendor, vendors } from "./models";
import { NewCameras } from "./NewCameras";

const operations: Record<Vendor, Record<string, CameraOperation>> = {
  lechange: leChangeOperations,
  ezviz: ezvizOperations,
};

const PATH = /^\/makers\/(lechange|ezviz)\/(.+)$/;

export const isVendorRequest = ({ path }: ServerRequest): boolean => PATH.test(path);

const reply = (result: Fields | undefined | string): ServerReply => ({
  body: typeof result === "string" ? { ok: false, message: result } : { ok: true, message: "", ...result },
});

const has = (table: object, name: string): boolean => Object.hasOwn(table, name);

/** The services of the camera vendors, for data that the cloud lacks. Each vendor requires its own token. */
export class VendorService {
  readonly #boxed: NewCameras;

  constructor(
    private readonly homes: Homes,
    private readonly accounts: Accounts,
    private readonly streamPort: number,
  ) {
    this.#boxed = new NewCameras(homes);
  }

  answer({ method, path, headers, body: given = {} }: ServerRequest): ServerReply | undefined | Promise<ServerReply> {
    const [, name, operation] = PATH.exec(path)!;
    const vendor = name as Vendor;
    if (method !== "POST") return { status: 405 };
    const isOpen = vendor === "ezviz" && has(ezvizOpenApi, operation);
    const account = this.accounts.ownerOf(String((isOpen ? given["accessToken"] : headers["token"]) ?? ""), vendor);
    if (!account)
      return isOpen
        ? { body: { code: 10002, msg: inCurrentLanguage("accessToken过期或异常", "The token has expired") } }
        : reply(inCurrentLanguage("请求失败,请重试", "Failed, please try again"));

    const home = this.homes.of(account);
    const serial = String(given["deviceId"] ?? given["deviceSerial"]);
    const key = vendors[vendor].typecode + serial;
    const camera = home.house.devices.get(key);
    if (isOpen) return { body: ezvizOpenApi[operation](camera) };
    const boxed = this.#boxed.answer(vendor, operation, key, { home, given });
    if (boxed) return boxed instanceof Promise ? boxed.then(reply) : reply(boxed);
    if (!has(operations[vendor], operation)) return { status: 404 };
    if (!camera) return reply(inCurrentLanguage("设备不存在", "There is no such device"));

    const { silent, errorCode, delay = 0 } = home.faultsOf(key);
    if (silent) return undefined;
    const execute = () => {
      if (camera.record.offline) return reply(inCurrentLanguage("设备离线", "The device is offline"));
      if (errorCode) return reply(inCurrentLanguage("摄像头操作失败，请重试", "The camera failed, please try again"));
      const stream = (film: string) => `rtsp://127.0.0.1:${this.streamPort}/${film}`;
      return reply(operations[vendor][operation]({ home, camera, given, stream }));
    };
    return delay > 0 ? new Promise((done) => home.schedule(delay, () => done(execute()))) : execute();
  }
}
