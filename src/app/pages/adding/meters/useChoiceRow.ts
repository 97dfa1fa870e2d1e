import { useState } from "react";
import type { AddingRow } from "#app/pages/adding/form/AddingPage";
import { appText } from "#app/translation/appText";

interface Offer<T> {
  label: string;
  /** Shown if nothing is selected. */
  unchosen: string;
  choices: readonly T[];
  /** Selects the first choice by default. */
  isPreset?: boolean;
}

/** Row to select one of several values. A value that is no longer offered is no longer selected. */
export function useChoiceRow<T extends { title: string; value: unknown }>(offer: Offer<T>) {
  const { label, unchosen, choices, isPreset } = offer;
  const [taken, take] = useState<T>();
  const chosen =
    choices.find(({ title, value }) => title === taken?.title && value === taken.value) ??
    (isPreset ? choices[0] : undefined);
  const row: AddingRow = {
    label: appText(label),
    value: chosen?.title ?? appText(unchosen),
    choices: choices.map((choice) => ({
      title: choice.title,
      isSelected: choice === chosen,
      choose: () => take(choice),
    })),
  };
  return { row, chosen };
}
