import { Fragment } from "react";
import type { Navigator } from "#app/navigation/stack";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { type DateCondition, hoursIn, weekdaysText, withoutEmptyLimits } from "./dateCondition";
import { openDateCondition } from "./openDateCondition";
import "./DateConditionView.css";

interface DateConditionViewProps {
  navigator: Navigator;
  /** `{}` for no limits. */
  dateCondition: DateCondition;
  /** Called with only those parts that contain a limit. The caller must pass them back as `dateCondition`. */
  saveAction(condition: DateCondition): void;
}

/** The days and hours to which an action is limited: a section of the action's editor. */
export function DateConditionView({ navigator, dateCondition, saveAction }: DateConditionViewProps) {
  const { cron, time } = withoutEmptyLimits(dateCondition);
  const edit = () =>
    openDateCondition(navigator, {
      dateCondition,
      saveTimeAction: (condition) => saveAction(withoutEmptyLimits(condition)),
    });
  if (!cron && !time) {
    return (
      <button type="button" className="onemore actiontime" onClick={edit}>
        <Picture name="common_add_round" />
        <span>
          {appText("执行时间")}
          <small>{appText("（可不选）")}</small>
        </span>
      </button>
    );
  }
  return (
    <section className="actiontime">
      <h3 className="cap">{appText("执行时间")}</h3>
      <div className="row item">
        <button type="button" className="del hit" aria-label={appText("删除")} onClick={() => saveAction({})}>
          <Picture name="common_remove" size={22} />
        </button>
        <button type="button" className="what" onClick={edit}>
          {time && (
            <span>
              {time.map((range, index) => (
                <Fragment key={index}>
                  {index > 0 && "    "}
                  <b>{hoursIn(range).join("-")}</b>
                </Fragment>
              ))}
            </span>
          )}
          {cron && <i>{weekdaysText(cron)}</i>}
        </button>
        <Picture name="common_click_right" className="go" />
      </div>
    </section>
  );
}
