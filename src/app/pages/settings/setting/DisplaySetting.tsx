import { useState } from "react";
import { EmittertType } from "#app/base/EmittertType";
import { emit } from "#app/base/events";
import { flags } from "#app/base/flags";
import { parseRecord } from "#app/base/parseJson";
import { Storage } from "#app/model/Storage";
import type { PageProps } from "#app/navigation/screenRegistries";
import type { Navigator } from "#app/navigation/stack";
import { appText, isChTra, isEng } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useIsMounted } from "#app/widgets/hooks/useIsMounted";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { SelectableCell } from "./SelectableCell";

interface Preference {
  title: string;
  /** Storage key; `member` is the field in the stored record. */
  key: string;
  member: "language" | "fontSize";
  rows: { text: string; value: string | number; size?: number }[];
  /** Index of the row for an unknown stored value; `first` returns the one if nothing is stored. */
  usual: number;
  first(): number;
  /** Payload of the event `changeLanguage`. Defaults to the value. */
  eventPayload?: string;
  afterChange(navigator: Navigator): void;
}

const PREFERENCES: Record<string, Preference> = {
  LanguageSetting: {
    title: "语言设置",
    key: "LanguageSetting",
    member: "language",
    rows: [
      { text: "中文", value: "CH" },
      { text: "繁體", value: "ChTra" },
      { text: "English", value: "EN" },
    ],
    usual: 0,
    first: () => (isEng() ? 2 : isChTra() ? 1 : 0),
    afterChange: (navigator) => navigator.popToTop(),
  },
  TypefaceSetting: {
    title: "字体大小",
    key: "FontSize",
    member: "fontSize",
    rows: [
      { text: "小", value: -2, size: 15 },
      { text: "标准", value: 0, size: 20 },
      { text: "大", value: 5, size: 25 },
      { text: "特大", value: 8, size: 28 },
    ],
    usual: 1,
    first: () => 1,
    eventPayload: "FontSize",
    afterChange: (navigator) => navigator.resetTo({ name: "WelcomePage", component: "WelcomePage" }),
  },
};

/** Page to select the language or the size of the texts. */
export function DisplaySetting({ navigator, route }: PageProps) {
  const { title, key, member, rows, usual, first, eventPayload, afterChange } = PREFERENCES[route.component]!;
  const isOpen = useIsMounted();
  const [selectedIndex, setSelectedIndex] = useState<number>();
  useOnMount(() => {
    Storage.get(key, (text) => {
      if (!isOpen.current) return;
      const stored = rows.findIndex(({ value }) => value === parseRecord(text)?.[member]);
      setSelectedIndex((current) => current ?? (text ? (stored < 0 ? usual : stored) : first()));
    });
  });
  const save = () => {
    const { value } = rows[selectedIndex ?? usual]!;
    Object.assign(flags, { [member]: value });
    Storage.save(key, JSON.stringify({ [member]: value }));
    emit(EmittertType.CHANGE_LANGUAGE, eventPayload ?? value);
    afterChange(navigator);
  };
  return (
    <SettingsPage title={appText(title)} navigator={navigator} onAction={save}>
      <div className="rows">
        {rows.map(({ text, size }, index) => (
          <SelectableCell
            key={text}
            leftContext={appText(text)}
            textSyle={{ fontSize: size }}
            isSelected={index === selectedIndex}
            index={index}
            onClickCell={setSelectedIndex}
          />
        ))}
      </div>
    </SettingsPage>
  );
}
