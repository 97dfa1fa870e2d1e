import { useState } from "react";
import type { AddingRow } from "#app/pages/adding/form/AddingPage";
import { appText } from "#app/translation/appText";

/** The number on a meter, which tells the cloud which one it is. */
export function useNumberRow(keyboard: AddingRow["keyboard"] = "text") {
  const [number, setNumber] = useState("");
  const row: AddingRow = {
    label: appText("表号："),
    value: number,
    change: setNumber,
    placeholder: appText("请输入表号"),
    keyboard,
  };
  return { row, number, fault: !number && appText("表号不能为空") };
}
