import { isGatewayLogin } from "#app/base/flags";
import type { HomeRecord } from "#app/base/records";

/** Gateways and indoor stations report `offline` themselves. All other records use `offlineState`. */
type Mark = "offline" | "offlineState";

/** Returns false for all records after a gateway login, because the states that the cloud reported are stale. */
export const isOffline = (record: HomeRecord & { offline?: boolean }, mark: Mark = "offlineState"): boolean =>
  !isGatewayLogin() && Boolean(record[mark]);
