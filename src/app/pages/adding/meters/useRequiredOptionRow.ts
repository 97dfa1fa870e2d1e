import { useMemo } from "react";
import { addingOption } from "#app/catalogue/adding/addingOptions";
import { appText } from "#app/translation/appText";
import { useOptionRow } from "./useOptionRow";

/**
 * The option that must be selected for a device of this kind: its row, its field in the request, and the error if it is
 * missing.
 */
export function useRequiredOptionRow(sn: string | undefined, gatewayDeviceKey: string | undefined) {
  const option = addingOption(sn);
  const choices = useMemo(() => option?.choices(gatewayDeviceKey) ?? [], [option, gatewayDeviceKey]);
  const { row, chosen } = useOptionRow({ label: "", placeholder: "", ...option, choices });
  if (!option) return {};
  const { field, none, isFirst = false, error } = option;
  return {
    row,
    isFirst,
    body: field && { [field]: chosen?.value ?? none },
    error: !chosen && appText(error),
  };
}
