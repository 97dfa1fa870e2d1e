import { useState } from "react";
import type { AddingRow } from "#app/pages/adding/form/AddingPage";
import { appText } from "#app/translation/appText";

/** Row for the number on a meter, by which the cloud identifies it. */
export function useMeterNumberRow(keyboard: AddingRow["keyboard"] = "text") {
  const [number, setNumber] = useState("");
  const row: AddingRow = {
    label: appText("表号："),
    value: number,
    change: setNumber,
    placeholder: appText("请输入表号"),
    keyboard,
  };
  return { row, number, error: !number && appText("表号不能为空") };
}
