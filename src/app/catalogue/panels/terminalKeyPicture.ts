import { vDeviceIcon } from "../loadKinds";
import { REPORT_KEY, SCENE_KEY } from "./keyTypes";
import { gatewayFourInchSceneIcon, touchControlDeviceIcon, touchControlDeviceIconGatawayFourInch } from "./panelIcons";
import type { TerminalKey } from "./terminalPanel";

type Draw = (icon: number) => string;

const scene: Draw = (icon) => gatewayFourInchSceneIcon[icon] ?? gatewayFourInchSceneIcon[1]!;

/** Icons by the button's type. */
const ICONS: Record<number, Draw> = {
  [SCENE_KEY]: scene,
  [REPORT_KEY]: scene,
  1: vDeviceIcon,
  50: () => "msg",
  51: () => "service_express",
  52: () => "subMetering",
};

/** Returns the icon of a button on a four-inch screen. */
export function terminalKeyPicture({ button_type, button_subtype, icon_id }: Partial<TerminalKey>): string {
  const type = Number(button_type);
  const curtain = Number(button_subtype) ? touchControlDeviceIconGatawayFourInch[Number(button_subtype)] : undefined;
  return ICONS[type]?.(Number(icon_id ?? 0)) ?? curtain ?? touchControlDeviceIcon[type] ?? "unknown_device";
}
