import { isRecord } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";

const DONE = { resultCode: "1" };
export const REJECTED_REPLY = { resultCode: "0" };

const INTERNET = ["adsl", "staticIP", "netMask", "gateway", "dns", "accountPPPoE", "pwPPPoE"];
const WIFI = ["wifiName", "wifiPW", "encrypt"];

/** A router's settings for the internet connection and the Wi-Fi. All values are strings. */
interface RouterSettings {
  internet: Fields;
  wifi: Fields;
}

/** Saves the settings. Returns false if a value is invalid or the Wi-Fi would have no name. */
function save(setup: RouterSettings, internet: Fields, wifi: Fields): boolean {
  const updated = {
    internet: Object.fromEntries(INTERNET.map((name) => [name, internet[name] ?? ""])),
    wifi: { ...setup.wifi, ...wifi },
  };
  const values = [updated.internet, updated.wifi].flatMap((part) => Object.values(part));
  const isValid =
    values.every((value) => typeof value === "string") &&
    /^[012]$/.test(updated.internet["adsl"]) &&
    /^[0-3]$/.test(updated.wifi["encrypt"]) &&
    updated.wifi["wifiName"] !== "";
  if (isValid) Object.assign(setup, updated);
  return isValid;
}

const only = (given: Fields, names: string[]): Fields =>
  Object.fromEntries(names.filter((name) => name in given).map((name) => [name, given[name]]));

/** The settings of the home's router, which messages and its command line can change. */
export class RouterSetup {
  readonly settings: RouterSettings = {
    internet: { adsl: "0", staticIP: "", netMask: "", gateway: "", dns: "", accountPPPoE: "", pwPPPoE: "" },
    wifi: { wifiSwitch: "on", wifiName: "Lake House", wifiPW: "12345678", encrypt: "2", signalLevel: "1" },
  };

  get #quickSetup(): Fields {
    const { internet, wifi } = this.settings;
    return { routerInterNet: internet, routerWifiInFo: only(wifi, [...WIFI, "signalLevel"]) };
  }

  /** Returns the reply to a message. */
  answer(message: Fields): Fields {
    const { opIdentification, ...given } = message;
    const { settings } = this;
    const result = (isDone: boolean) => ({ opIdentification, ...(isDone ? DONE : REJECTED_REPLY) });
    switch (opIdentification) {
      case "rapid-get":
        return { opIdentification, ...this.#quickSetup };
      case "wifiinfo-get":
        return { opIdentification, ...settings.wifi };
      case "rapid-set": {
        const { routerInterNet, routerWifiInFo } = given;
        if (!isRecord(routerInterNet) || !isRecord(routerWifiInFo)) return result(false);
        return result(save(settings, routerInterNet, only(routerWifiInFo, [...WIFI, "signalLevel"])));
      }
      case "wifiinfo-set":
        return result(save(settings, settings.internet, only(given, Object.keys(settings.wifi))));
      default:
        return result(opIdentification === "restart-set");
    }
  }

  /** The router's program for the quick set-up. Returns `undefined` if the arguments are unknown. */
  rapid([flag, ...options]: string[]): Fields | undefined {
    if (flag === "-g" && options.length === 0) return this.#quickSetup;
    const given = options.map((option) => /^--(\w+)=(.*)$/s.exec(option)?.slice(1) ?? []);
    const areKnown = given.every(([name]) => [...INTERNET, ...WIFI].includes(name));
    if (flag !== "-s" || !areKnown) return undefined;
    const values = Object.fromEntries(given);
    return save(this.settings, only(values, INTERNET), only(values, WIFI)) ? DONE : REJECTED_REPLY;
  }
}
