import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import { clearKeyOperation, type KeyPlace, keyOperations } from "#app/automation/panel/keyOperations";
import { REPORT_KEY } from "#app/catalogue/panels/keyTypes";
import type { PageProps } from "#app/navigation/screenRegistries";

/** Edits a button that only reports that it was pressed. Linkages define what happens then. */
export function ButtonAddEditSceneReportPage({ navigator, ...place }: PageProps & KeyPlace) {
  const operations = keyOperations(place);
  const [{ initial, opened }] = useState(() => operations.read(place));
  return (
    <KeyEditor
      navigator={navigator}
      isNew={place.buttonId === undefined}
      initial={initial}
      opened={opened}
      screens={operations.screens?.(place)}
      rule={operations.rules.report}
      send={(draft, ok, fail) => operations.save(place, draft, { button_type: REPORT_KEY }, ok, fail)}
      saved={place.saved}
      clear={clearKeyOperation(place)}
    />
  );
}
