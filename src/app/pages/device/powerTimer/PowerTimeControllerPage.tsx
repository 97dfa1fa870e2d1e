import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { CommandButtons } from "#app/widgets/controls/CommandButtons";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import "./powerTimer.css";

/** Control view of a power sequencer: switches all outputs, simultaneously or sequentially. */
export function PowerTimeControllerPage({ data }: ControlViewProps) {
  const { all_switch_on: atOnce, all_switch_delay_on: inTurn } = stateOf(data).function;
  // The last command is only known while the state contains just one of the two fields.
  const isKnown = atOnce === undefined || inTurn === undefined;
  const lit = (state: unknown, isOn: boolean) => isKnown && state === isOn;
  return (
    <div className="controlview powertimer">
      <div className="stage">
        <StatePicture record={data} size={80} />
      </div>
      <CommandButtons
        record={data}
        buttons={[
          { label: appText("一键全开"), isHighlighted: lit(atOnce, true), command: { all_switch_on: true } },
          { label: appText("一键全关"), isHighlighted: lit(atOnce, false), command: { all_switch_on: false } },
          { label: appText("延时全开"), isHighlighted: lit(inTurn, true), command: { all_switch_delay_on: true } },
          { label: appText("延时全关"), isHighlighted: lit(inTurn, false), command: { all_switch_delay_on: false } },
        ]}
      />
    </div>
  );
}
