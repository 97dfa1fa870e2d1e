import { KeyEditor } from "#app/automation/KeyEditor";
import { keyOperations } from "#app/automation/panel/keyOperations";
import { terminalKeyPicture } from "#app/catalogue/panels/terminalKeyPicture";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { ScreenPlace } from "./openFourInchPages";
import { type PresetKey, presetKeys } from "./presetKeys";

/** Adds a button of a fixed kind. The user only selects its screen. */
export function ButtonAddReadyKey({ navigator, panel, screenId, kind }: PageProps & ScreenPlace & { kind: PresetKey }) {
  const place = { family: "fourInch", deviceKey: panel.deviceKey, screenId } as const;
  const { rules, screens, save } = keyOperations(place);
  const { name, button_type } = presetKeys[kind];
  return (
    <KeyEditor
      navigator={navigator}
      isNew
      initial={{ name, screen: screenId }}
      isNameFixed
      rule={rules.scene}
      picture={terminalKeyPicture({ button_type })}
      screens={screens?.(place)}
      send={(draft, ok, fail) => save(place, draft, { button_type }, ok, fail)}
    />
  );
}
