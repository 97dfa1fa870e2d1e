import { parseJson, parseRecord } from "#app/base/parseJson";
import { IP_CONFIG, IS_PRODUCT } from "#app/communication/rest/AppUrl";
import { Storage } from "#app/model/Storage";

/** Restores the server set that was selected on this phone. Default: the built-in set. */
export function restoreServerSet(): void {
  Storage.get("ip_config", (text) => {
    const stored = parseRecord(text) ?? {};
    const fields = Object.keys(IP_CONFIG).filter((field) => stored[field] !== undefined);
    Object.assign(IP_CONFIG, Object.fromEntries(fields.map((field) => [field, stored[field]])));
  });
  Storage.get("mqtt_config", (text) => {
    const isProduct = parseJson(text);
    if (typeof isProduct === "boolean") IS_PRODUCT.isProduct = isProduct;
  });
}
