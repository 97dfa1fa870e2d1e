import { useState } from "react";
import type { AddingRow } from "#app/pages/adding/form/AddingPage";
import { appText } from "#app/translation/appText";

interface Offer<T> {
  label: string;
  /** Shown before anything is chosen. */
  unchosen: string;
  choices: readonly T[];
  /** The first is taken until the user takes another. */
  isPreset?: boolean;
}

/** One of several values. What is no longer among them is not chosen any more. */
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
