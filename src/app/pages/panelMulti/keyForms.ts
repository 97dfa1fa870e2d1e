import type { KeyDraft } from "../../automation/KeyEditor";
import type { Fields, Id } from "../../base/records";
import { SCREEN_SCENE } from "../../catalogue/MultifunctionPanelConstants";
import { keyAt, type PanelScreen, screenOf } from "../../catalogue/multifunctionPanel";
import type { Fail } from "../../communication/rest/Fetch";
import { AppData } from "../../model/AppData";
import { type NameRule, nameRules } from "../../widgets/inputs/nameRules";
import { clearKey, configure, setKey } from "./multifunctionCommands";

/** Which key of which panel is edited. */
export interface KeyPlace {
  form: keyof typeof keyForms;
  deviceKey: string;
  screenId: Id;
  buttonId: number;
}

/** What a key is besides its name and picture: its type, and what it does. */
interface KeyDeed {
  button_type: number;
  scene_mode_ctrl_collection?: Fields[];
}

interface KeyForm {
  rule: NameRule;
  clearWord: string;
  /** The key as the panel has it now. */
  read(place: KeyPlace): { start: Partial<KeyDraft>; actions: Fields[] | undefined };
  save(place: KeyPlace, draft: KeyDraft, deed: KeyDeed, ok: () => void, fail: Fail): void;
  clear(place: KeyPlace, ok: () => void, fail: Fail): void;
}

const sceneScreen = ({ screenId }: KeyPlace): PanelScreen => ({ screen_id: screenId, screen_name: SCREEN_SCENE });

/** How each family of panels keeps its keys that run a scene, or only report. */
export const keyForms = {
  multifunction: {
    rule: nameRules.multifunctionKey,
    clearWord: "清除按键配置",
    read({ deviceKey, screenId, buttonId }) {
      const panel = AppData.deviceMap.get(deviceKey);
      const key = keyAt(panel && screenOf(panel, screenId), buttonId);
      return {
        start: { name: key.button_name ?? "", icon: key.button_icon ?? 0 },
        actions: key.scene_mode_ctrl_collection,
      };
    },
    save(place, { name, icon }, { button_type, ...deed }, ok, fail) {
      const key = { button_id: place.buttonId, button_type, button_name: name, button_icon: icon, ...deed };
      configure(place.deviceKey, setKey(sceneScreen(place), key), ok, fail);
    },
    clear: (place, ok, fail) => configure(place.deviceKey, clearKey(sceneScreen(place), place.buttonId), ok, fail),
  },
} satisfies Record<string, KeyForm>;
