import { useState } from "react";
import { KeyEditor } from "../../automation/KeyEditor";
import { REPORT_KEY } from "../../catalogue/multifunctionPanel";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { type KeyPlace, keyForms } from "./keyForms";

/** A key that only tells that it was pressed; linkages say what comes of it. */
export function ButtonAddEditSceneReportPage({ navigator, route, ...place }: PageProps & KeyPlace) {
  const form = keyForms[place.form];
  const [{ start }] = useState(() => form.read(place));
  return (
    <KeyEditor
      navigator={navigator}
      route={route}
      start={start}
      rule={form.rule}
      send={(draft, ok, fail) => form.save(place, draft, { button_type: REPORT_KEY }, ok, fail)}
      clear={{ word: appText(form.clearWord), send: (ok, fail) => form.clear(place, ok, fail) }}
      done={() => {}}
    />
  );
}
