import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import { clearKeyOperation, type KeyPlace, keyOperations } from "#app/automation/panel/keyOperations";
import { REPORT_KEY } from "#app/catalogue/panels/keyTypes";
import type { PageProps } from "#app/navigation/screenRegistries";

/** Edits a button that only reports that it was pressed. Linkages define what happens then. */
export function ButtonAddEditSceneReportPage({ navigator, ...place }: PageProps & KeyPlace) {
  const form = keyOperations(place);
  const [{ start, opened }] = useState(() => form.read(place));
  return (
    <KeyEditor
      navigator={navigator}
      isNew={place.buttonId === undefined}
      start={start}
      opened={opened}
      screens={form.screens?.(place)}
      rule={form.rules.report}
      send={(draft, ok, fail) => form.save(place, draft, { button_type: REPORT_KEY }, ok, fail)}
      saved={place.saved}
      clear={clearKeyOperation(place)}
    />
  );
}
