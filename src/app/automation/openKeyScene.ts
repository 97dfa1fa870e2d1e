import type { Fail } from "#app/communication/rest/Fetch";
import { opener } from "#app/navigation/opener";
import type { SceneListItem } from "./editorItem";

export interface KeySceneInputs {
  /** Returns the button's current actions, without those of deleted devices. */
  read(): SceneListItem[];
  /** Offers only the devices of this gateway. */
  gatewayDeviceKey: string | undefined;
  /** The panel's type name. Some panels can also control gateways. */
  deviceType: string | undefined;
  /** Saves the new actions (at least one). The page closes when `ok` is called. */
  save(items: SceneListItem[], ok: () => void, fail: Fail): void;
}

/** Opens the page on which the user selects what the devices of a gateway do when a button is pressed. */
export const openKeyScene = opener("DeviceConfigSceneView");
