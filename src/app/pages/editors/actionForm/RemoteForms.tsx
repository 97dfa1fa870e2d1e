import { useEffect } from "react";
import { useLearnedKeys } from "#app/automation/remote/useLearnedKeys";
import { SceneActionCell } from "#app/automation/SceneActionCell";
import { parseRecord } from "#app/base/parseJson";
import type { Fields, VdeviceRecord } from "#app/base/records";
import { hasSeparateOffKey } from "#app/catalogue/hasSeparateOffKey";
import { showText, showTextHeater } from "#app/catalogue/showText";
import { appText } from "#app/translation/appText";
import { Wheels } from "#app/widgets/inputs/Wheels";
import { type ActionBodyProps, actionForm } from "./actionForm";
import { airAction, hasLearnedCodes, isMatched, learnedAction, type RemoteChoice } from "./remoteActions";
import { rowActionModel } from "./rowActionModel";

const NothingLearned = () => <p className="untaught">{appText("未学习按键")}</p>;

interface LearnedStatesProps extends ActionBodyProps<RemoteChoice> {
  textOf(status: Fields | undefined): string;
}

/** The states that a remote has learned. */
function LearnedStates({ device, choice, choose, restore, textOf }: LearnedStatesProps) {
  const { masterDeviceKey, vdeviceId, id = vdeviceId } = device as VdeviceRecord;
  const { entries, loadingOverlay, isLoaded } = useLearnedKeys({ deviceKey: masterDeviceKey, id, idType: 2 });
  const states = entries.filter(({ acStatus }) => parseRecord(acStatus));
  // biome-ignore lint/correctness/useExhaustiveDependencies: once they are there
  useEffect(() => {
    const asked = JSON.stringify(choice.acStatus);
    const learned = states.findLast(({ acStatus }) => acStatus === asked);
    if (learned) restore({ ...choice, learned });
  }, [entries]);
  return (
    <>
      <SceneActionCell
        sceneActionArray={states.map(({ acStatus }) => textOf(parseRecord(acStatus)))}
        selectedIndex={states.indexOf(choice.learned!)}
        onClickCellFun={(row) => choose({ ...choice, learned: states[row]! })}
      />
      {isLoaded && states.length === 0 && <NothingLearned />}
      {loadingOverlay}
    </>
  );
}

const AirPickers = ({ choice, choose }: ActionBodyProps<RemoteChoice>) => (
  <div className="picked">
    {airAction.pickers.map((row) => (
      <Wheels
        key={row[0]!.field}
        isLow
        columns={row.map(({ words, ...column }) => ({ ...column, items: Object.keys(words) }))}
        selected={airAction.chosen(choice, row)}
        onTurn={(chosen) => choose(airAction.pick(choice, row, chosen))}
      />
    ))}
  </div>
);

export const SceneCommonInfraredWifi = actionForm(airAction, (props) => {
  if (isMatched(props.device)) return <AirPickers {...props} />;
  return hasLearnedCodes(props.device) ? <LearnedStates {...props} textOf={showText} /> : <NothingLearned />;
});

export const SceneCommonInfraredWifiHeater = actionForm(learnedAction, (props) => (
  <LearnedStates {...props} textOf={showTextHeater} />
));

export const SceneCommonInfraredWifiCustom = actionForm(rowActionModel, ({ device, choice, choose }) => (
  <SceneActionCell
    sceneActionArray={(hasSeparateOffKey(device) ? ["开", "关"] : ["开/关"]).map(appText)}
    selectedIndex={choice}
    onClickCellFun={choose}
  />
));
