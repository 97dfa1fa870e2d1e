import type { ComponentType, ReactNode } from "react";
import type { DeviceRecord, Fields, HomeRecord } from "#app/base/records";
import { type Load, ScreenCode } from "./ScreenCode";
import type { Navigator, Route, ScreenWork } from "./stack";

/** Names of screens of one role. A test finds a screen behind each name that is used. */
class Register<Inputs extends object> {
  readonly #screens = new Map<string, ScreenCode<Inputs>>();

  add(rows: Record<string, Load>): void {
    for (const [name, load] of Object.entries(rows)) this.#screens.set(name, new ScreenCode(load));
  }

  has(name: string): boolean {
    return this.#screens.has(name);
  }

  get(name: string): ComponentType<Inputs> {
    return this.#screens.get(name)!.Screen;
  }

  /** Fetches a screen's code ahead of its first use. */
  async prepare(name: string): Promise<void> {
    await this.#screens
      .get(name)
      ?.prepare()
      .catch(() => {});
  }
}

/** Every page gets the fields of its route's `params` as well. */
export interface PageProps {
  navigator: Navigator;
  route: Route;
}

/** The inputs of a device's control view inside the sheet; `data` is a fresh copy of the record at every repaint. */
export interface ControlViewProps<R = HomeRecord> {
  navigator: Navigator;
  data: R;
  height: number;
  width: number;
  moreCallback(): void;
  cancelCallback(): void;
}

/** The inputs of a device's settings view inside the device edit page. */
export interface SettingsViewProps {
  navigator: Navigator;
  deviceData: HomeRecord;
  onFocusAction(): void;
  functionCallBack(list: Fields[]): void;
  controlRightBtnHidden(visible: boolean): void;
}

/** The inputs of the form in which people choose what one device shall do. */
export interface ActionFormProps {
  device: HomeRecord;
  /** What it shall do so far. */
  func: Fields | undefined;
  /** On a page nothing is chosen that nobody has chosen; a sheet may begin with a proposal. */
  isPage?: boolean;
  /** Draws what holds the form: a sheet, or a page. `result` gives the action as filled in, or the text that refuses it. */
  frame(form: ReactNode, result: () => Fields | string): ReactNode;
}

/** The inputs of the sheet in which people choose what about a device starts a linkage. It is drawn only while it asks. */
export interface TriggerPickerProps<R = DeviceRecord> {
  /** The model's own record. */
  device: R;
  category: string;
  /** The condition so far. */
  condition: Fields | undefined;
  /** Gets the condition; nothing where there is none to add. */
  okButton(condition?: Fields): void;
  cancelButton(): void;
}

export const pages = new Register<PageProps>();
export const controlViews = new Register<ControlViewProps>();
export const settingsViews = new Register<SettingsViewProps>();
export const actionForms = new Register<ActionFormProps>();
export const triggerPickers = new Register<TriggerPickerProps>();

/** Work that starts with a page's place on the stack, by the page's name. */
export const pageWork = new Map<string, ScreenWork>();
