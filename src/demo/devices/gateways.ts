import type { DeviceKind } from "./DeviceKind";

/** Gateways, by type name. */
export const gateways = {
  gateway: { typeName: "智能网关", code: "32031010101", function: {} },
} satisfies Record<string, DeviceKind>;
