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
  /** Selects what was stored, after data for it has been loaded: unlike `choose`, this isn't a change by the user. */
  restore(choice: Choice): void;
}

/** Returns the form for a kind of action. The caller passes the frame: a bottom sheet or a page. */
export const actionForm = <Choice,>(model: ActionModel<Choice>, Body: ComponentType<ActionBodyProps<Choice>>) =>
  function ActionForm({ device, func, isPage = false, frame }: ActionFormProps) {
    const [choice, choose] = useState(() => model.open(func, device, isPage));
    const [stored, setStored] = useState(choice);
    const restore = (next: Choice) => {
      setStored(next);
      choose(next);
    };
    const result = () => model.result(choice, device);
    return frame(
      <div className="actionform">
        <Body device={device} choice={choice} choose={choose} restore={restore} />
      </div>,
      result,
      () => JSON.stringify(result()) !== JSON.stringify(model.result(stored, device)),
    );
  };
