import { type ComponentType, useState } from "react";
import type { Fields, HomeRecord } from "#app/base/records";
import type { ActionFormProps } from "#app/navigation/screenRegistries";
import "./actionForm.css";

/** What people can choose for a device of some kind; members of its own say how a choice changes. */
export interface ActionModel<Choice> {
  /** Without an action there may be no choice yet. */
  open(action: Fields | undefined, device: HomeRecord, isPage: boolean): Choice;
  /** The action, or the text that refuses it. */
  result(choice: Choice, device: HomeRecord): Fields | string;
}

export interface ActionBodyProps<Choice> {
  device: HomeRecord;
  choice: Choice;
  choose(choice: Choice): void;
}

/** The form of a kind of action, for whatever frame holds it. */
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
