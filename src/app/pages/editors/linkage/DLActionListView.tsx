import { useMemo } from "react";
import { ActionRow } from "#app/automation/ActionRow";
import type { EditorItem } from "#app/automation/editorItem";
import { delayOf, replaceStep, type Step } from "#app/automation/steps";
import { useActionHandlers } from "#app/automation/useActionHandlers";
import type { Navigator } from "#app/navigation/stack";
import { openDelay } from "#app/pages/editors/step/openDelay";
import { openStep } from "#app/pages/editors/step/openStep";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { DLStepTitleView } from "./DLStepTitleView";
import { rowsOf, type StepRow } from "./stepRows";

interface StepViewProps {
  step: Step;
  index: number;
  navigator: Navigator;
  reload(step: Step): void;
}

function StepView({ step, index: place, navigator, reload }: StepViewProps) {
  const changes = useModelEvents("device", "vdevice", "defence", "scene", "room");
  // biome-ignore lint/correctness/useExhaustiveDependencies: the rows name what the home has
  const rows = useMemo(() => rowsOf(step), [step, changes]);
  // Also contains the rows of earlier renders: an open dialog must find its row after a change of the home has rebuilt
  // them.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another step has other rows
  const renderedRows = useMemo(() => new Map<EditorItem, StepRow>(), [step]);
  for (const row of rows) renderedRows.set(row.item, row);
  const { handlers, dialogs } = useActionHandlers((item, next) => {
    const row = renderedRows.get(item);
    if (row) reload(row.replaceItem(next));
  });
  const delay = delayOf(step);
  const changeDelay = () =>
    openDelay(navigator, {
      time: delay,
      reloadAction: (seconds) => reload(step.map((entry) => ({ ...entry, delay: seconds }))),
    });
  return (
    <section className="step">
      <DLStepTitleView
        step={place + 1}
        title={appText(place === 0 ? "执行" : "再执行")}
        onPress={() => openStep(navigator, { step, reloadAction: reload })}
      />
      {delay > 0 && (
        <button type="button" className="delay" onClick={changeDelay}>
          <Picture name="delay" />
          <span>
            {delay}s{appText("后执行")}
            <Picture name="common_click_right" className="go" />
          </span>
        </button>
      )}
      {rows.map(({ item, note, text }, index) => (
        <ActionRow key={index} item={item} handlers={handlers} note={note} text={text} />
      ))}
      {dialogs}
    </section>
  );
}

interface DLActionListViewProps {
  actionMap: readonly Step[];
  navigator: Navigator;
  /** Called after each change, with all steps. */
  reloadAction(steps: Step[]): void;
}

/** The steps that a linkage executes. */
export function DLActionListView({ actionMap: steps, navigator, reloadAction }: DLActionListViewProps) {
  const put = (index: number) => (step: Step) => reloadAction(replaceStep(steps, index, step));
  return (
    <section className="rows steps">
      {steps.map((step, index) => (
        <StepView key={index} step={step} index={index} navigator={navigator} reload={put(index)} />
      ))}
      <button
        type="button"
        className="onemore"
        onClick={() => openStep(navigator, { step: undefined, reloadAction: put(steps.length) })}
      >
        <Picture name="common_add" />
        <span>{appText(steps.length === 0 ? "点击添加结果" : "添加分组")}</span>
      </button>
    </section>
  );
}
