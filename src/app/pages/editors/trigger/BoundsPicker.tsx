import { Fragment, useState } from "react";
import { SceneActionModal } from "#app/automation/SceneActionModal";
import { toastShow } from "#app/base/toast";
import type { TriggerPickerProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { Text_Input } from "#app/widgets/inputs/Text_Input";
import { type Bound, parseBounds } from "./bounds";
import "./trigger.css";

const ROWS: readonly { sign?: string; name: string; bounds: readonly Bound[] }[] = [
  { sign: "≥", name: "≥", bounds: ["min"] },
  { name: "≥ ≤", bounds: ["min", "max"] },
  { sign: "≤", name: "≤", bounds: ["max"] },
];
const MAX_LENGTH = 4;

interface RowProps {
  row: (typeof ROWS)[number];
  unit: string;
  texts: readonly string[];
  isSelected: boolean;
  type(texts: string[]): void;
  choose(): void;
}

function BoundsRow({ row: { sign, name, bounds }, unit, texts, isSelected, type, choose }: RowProps) {
  const write = (index: number, text: string) =>
    type(Object.assign([...texts], { [index]: index === 0 ? text.replace(".", "") : text }));
  return (
    <div className="row">
      {sign && <b>{sign}</b>}
      {bounds.map((bound, index) => (
        <Fragment key={bound}>
          {index > 0 && <span>-</span>}
          <Text_Input
            label={sign ? `${sign} ${unit}` : `${name} ${unit} ${index + 1}`}
            message={texts[index]!}
            maxLength={MAX_LENGTH}
            keyboardType="numeric"
            onValueChanged={(text) => write(index, text)}
          />
          <span>{unit}</span>
        </Fragment>
      ))}
      <button
        type="button"
        className="choose"
        aria-label={`${name} ${unit}`}
        aria-pressed={isSelected}
        onClick={choose}
      >
        <SelectionMark isSelected={isSelected} />
      </button>
    </div>
  );
}

/**
 * A bottom sheet in which the user enters the range of readings that triggers a linkage: a minimum, both bounds, or a
 * maximum.
 */
export function BoundsPicker({ device, okButton, cancelButton, unit }: TriggerPickerProps & { unit: string }) {
  const [texts, setTexts] = useState(() => ROWS.map(({ bounds }) => bounds.map(() => "")));
  const [chosen, setChosen] = useState<number>();
  const finish = () => {
    if (chosen === undefined) {
      toastShow(appText("请选择一项"));
      return okButton();
    }
    const condition = parseBounds(ROWS[chosen]!.bounds, texts[chosen]!);
    if (typeof condition === "string") toastShow(appText(condition));
    else okButton(condition);
  };
  const view = () => (
    <div className="bounds">
      {ROWS.map((row, index) => (
        <BoundsRow
          key={row.name}
          row={row}
          unit={unit}
          texts={texts[index]!}
          isSelected={index === chosen}
          type={(typed) => {
            setTexts(Object.assign([...texts], { [index]: typed }));
            setChosen(index);
          }}
          choose={() => setChosen(index)}
        />
      ))}
    </div>
  );
  return <SceneActionModal isFirm device={device} deviceView={view} okButton={finish} cancelButton={cancelButton} />;
}
