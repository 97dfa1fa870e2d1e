import { vDeviceIcon } from "./loadKinds";
import { gatewayFourInchSceneIcon, touchControlDeviceIcon, touchControlDeviceIconGatawayFourInch } from "./panelIcons";
import { REPORT, SCENE, type TerminalKey } from "./terminalPanel";

/** Keys that only four-inch panels have. */
const OWN: Record<number, string> = { 50: "msg", 51: "service_express", 52: "subMetering" };

/** What a terminal shows on a key; there may be nothing. */
export function keyPicture({ button_type, icon_id, button_subtype }: Partial<TerminalKey>): string | undefined {
  const type = Number(button_type);
  if (type === SCENE || type === REPORT) return gatewayFourInchSceneIcon[Number(icon_id)];
  if (type === 1) return vDeviceIcon(icon_id);
  const curtain = Number(button_subtype) ? touchControlDeviceIconGatawayFourInch[Number(button_subtype)] : undefined;
  return OWN[type] ?? curtain ?? touchControlDeviceIcon[type];
}
