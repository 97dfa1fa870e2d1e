import { useState } from "react";
import { KeyEditor } from "#app/automation/KeyEditor";
import { clearing, type KeyPlace, keyForm } from "#app/automation/panel/keyForms";
import { REPORT_KEY } from "#app/catalogue/panels/keyTypes";
import type { PageProps } from "#app/navigation/registers";

/** A key that only tells that it was pressed; linkages say what comes of it. */
export function ButtonAddEditSceneReportPage({ navigator, route, ...place }: PageProps & KeyPlace) {
  const form = keyForm(place);
  const [{ start }] = useState(() => form.read(place));
  return (
    <KeyEditor
      navigator={navigator}
      route={route}
      isNew={place.buttonId === undefined}
      start={start}
      screens={form.screens?.(place)}
      rule={form.rules.report}
      send={(draft, ok, fail) => form.save(place, draft, { button_type: REPORT_KEY }, ok, fail)}
      saved={place.saved}
      clear={clearing(place)}
    />
  );
}
