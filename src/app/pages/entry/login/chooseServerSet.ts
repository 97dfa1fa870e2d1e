import {
  IP_CONFIG,
  IP_CONFIG_DEV,
  IP_CONFIG_PRODUCT,
  IP_CONFIG_TEST,
  IS_PRODUCT,
} from "#app/communication/rest/AppUrl";
import { Storage } from "#app/model/Storage";
import type { ServerSets } from "../../../../settings";

const SETS: ServerSets = { product: IP_CONFIG_PRODUCT, development: IP_CONFIG_DEV, test: IP_CONFIG_TEST };

/**
 * Selects a set of servers and stores it for the next app starts. A complete address replaces the REST server of the
 * test set.
 */
export function chooseServerSet(name: keyof ServerSets, [protocol, ip, port]: string[]): void {
  const isOwn = name === "test" && protocol && ip && port;
  Object.assign(IP_CONFIG, SETS[name], isOwn && { protocol, ip, port, IP: `${protocol}://${ip}:${port}` });
  IS_PRODUCT.isProduct = name === "product";
  Storage.save("ip_config", JSON.stringify(IP_CONFIG));
  Storage.save("mqtt_config", JSON.stringify(IS_PRODUCT.isProduct));
}
