import type { Fail } from "#app/communication/rest/Fetch";
import { opener } from "#app/navigation/opener";
import type { SceneListItem } from "./editorItem";

export interface KeySceneEdit {
  /** What the key does so far, as far as the home has it. */
  read(): SceneListItem[];
  /** Whose devices can act. */
  gatewayDeviceKey: string | undefined;
  /** The panel's type name: some can also have gateways act. */
  deviceType: string | undefined;
  /** Gets what the key shall do, never nothing. The page closes once it has called `ok`. */
  save(items: SceneListItem[], ok: () => void, fail: Fail): void;
}

/** Lets the user say what the devices of a gateway do when a key is pressed. */
export const openKeyScene = opener("DeviceConfigSceneView");
