import { isGatewayLogin } from "#app/base/flags";
import type { HomeRecord } from "#app/base/records";

/** Gateways and indoor units say `offline` themselves; everything else shows what `offlineState` says. */
type Mark = "offline" | "offlineState";

/** Logged in to a gateway at home, everything there counts as online: what the cloud once said doesn't count. */
export const isOffline = (record: HomeRecord & { offline?: boolean }, mark: Mark = "offlineState"): boolean =>
  !isGatewayLogin() && Boolean(record[mark]);
