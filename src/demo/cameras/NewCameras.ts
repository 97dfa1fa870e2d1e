import { getOwn } from "#app/base/getOwn";
import type { Fields } from "#app/base/records";
import type { Home } from "../home/Home";
import type { Homes } from "../home/Homes";
import { newCameraLabels } from "../house/cameraLabels";
import { inCurrentLanguage } from "../language/inLanguage";
import type { Vendor } from "./models";

/** Time that a new camera takes to join the Wi-Fi network (ms). */
const WIFI_SETUP_MS = 6000;

type Outcome = Fields | string | Promise<Fields | string>;
type Step = (key: string, call: { home: Home; given: Fields }) => Outcome;

const unknown = () => inCurrentLanguage("设备不存在", "There is no such device");

/** The steps that add a new camera to a home. */
export class NewCameras {
  /** Passwords that users have set on new cameras, by camera key. */
  readonly #passwords = new Map<string, string>();

  constructor(private readonly homes: Homes) {}

  #isInHome = (key: string): boolean => this.homes.among().some(({ house }) => house.devices.has(key));

  #isOnline = (key: string): boolean =>
    this.homes.networked.has(key) || newCameraLabels.get(key)?.isOnline === true || this.#isInHome(key);

  #pair: Step = (key, { home, given }) => {
    const label = newCameraLabels.get(key);
    return new Promise((done) =>
      home.schedule(WIFI_SETUP_MS, () => {
        const code = given["code"] ?? given["secure"];
        if (!label) return done(unknown());
        if (!given["ssid"] || (code && label.code && code !== label.code))
          return done(inCurrentLanguage("摄像头连接WiFi失败", "The camera can't reach this network"));
        this.homes.networked.add(key);
        done({});
      }),
    );
  };

  readonly #steps: Record<Vendor, Record<string, Step>> = {
    ezviz: {
      cameraOnWireless: this.#pair,
      /** The app decides by two of these messages how to continue. */
      checkDeviceBindOrNot: (key, { home }) => {
        if (home.house.devices.has(key) || newCameraLabels.get(key)?.owner) return "已经被当前账号绑定";
        if (!newCameraLabels.has(key)) return unknown();
        return this.#isOnline(key) ? "可以直接添加" : {};
      },
    },
    lechange: {
      cameraOnWireless: this.#pair,
      cameraOnWired: (key) => {
        this.homes.networked.add(key);
        return {};
      },
      checkDeviceOnline: (key) => (this.#isOnline(key) ? {} : inCurrentLanguage("设备离线", "The device is offline")),
      checkDeviceBindOrNot: (key) =>
        this.#isInHome(key) ? inCurrentLanguage("设备已被其他账号绑定", "Somebody has this device already") : {},
      /** 1: the camera needs its first password, 2: it requires the one that was set. */
      checkoutCameraIsInit: (key) => ({ result: this.#passwords.has(key) ? 2 : 1 }),
      initDevice: (key, { given }) => {
        this.#passwords.set(key, String(given["password"]));
        return {};
      },
      checkCameraPassword: (key, { given }) =>
        this.#passwords.get(key) === given["password"] ? {} : inCurrentLanguage("密码错误", "Wrong password"),
    },
  };

  /** Returns `undefined` if `operation` isn't one of these steps. */
  answer(vendor: Vendor, operation: string, key: string, call: Parameters<Step>[1]): Outcome | undefined {
    const steps = this.#steps[vendor];
    return getOwn(steps, operation)?.(key, call);
  }
}
