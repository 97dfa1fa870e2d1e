import { useState } from "react";
import type { AddingRow } from "#app/pages/adding/form/AddingPage";
import { appText } from "#app/translation/appText";

interface ChoiceRowOptions<T> {
  label: string;
  /** Shown if nothing is selected. */
  placeholder: string;
  choices: readonly T[];
  /** Selects the first choice by default. */
  isPreset?: boolean;
}

/** Row to select one of several values. A value that is no longer offered is no longer selected. */
export function useOptionRow<T extends { title: string; value: unknown }>(offer: ChoiceRowOptions<T>) {
  const { label, placeholder, choices, isPreset } = offer;
  const [picked, setPicked] = useState<T>();
  const chosen =
    choices.find(({ title, value }) => title === picked?.title && value === picked.value) ??
    (isPreset ? choices[0] : undefined);
  const row: AddingRow = {
    label: appText(label),
    value: chosen?.title ?? appText(placeholder),
    choices: choices.map((choice) => ({
      title: choice.title,
      isSelected: choice === chosen,
      choose: () => setPicked(choice),
    })),
  };
  return { row, chosen };
}
