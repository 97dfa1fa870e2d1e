import { type ComponentType, useState } from "react";
import type { Fields, HomeRecord } from "#app/base/records";
import type { ActionFormProps } from "#app/navigation/screenRegistries";
import "./actionForm.css";

/** Converts between stored actions and the selection in a form. Additional methods of a model change the selection. */
export interface ActionModel<Choice> {
  /** Returns the initial selection. Without an action this may be none. */
  open(action: Fields | undefined, device: HomeRecord, isPage: boolean): Choice;
  /** Returns the action, or an error message. */
  result(choice: Choice, device: HomeRecord): Fields | string;
}

export interface ActionBodyProps<Choice> {
  device: HomeRecord;
  choice: Choice;
  choose(choice: Choice): void;
}

/** Returns the form for a kind of action. The caller passes the frame: a bottom sheet or a page. */
export const actionForm = <Choice,>(model: ActionModel<Choice>, Body: ComponentType<ActionBodyProps<Choice>>) =>
  function ActionForm({ device, func, isPage = false, frame }: ActionFormProps) {
    const [choice, choose] = useState(() => model.open(func, device, isPage));
    return frame(
      <div className="actionform">
        <Body device={device} choice={choice} choose={choose} />
      </div>,
      () => model.result(choice, device),
    );
  };
