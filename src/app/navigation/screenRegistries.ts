import type { ComponentType, ReactNode } from "react";
import type { DeviceRecord, Fields, HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { LazyScreen, type LoadScreen } from "./LazyScreen";
import type { Navigator, PageEffect, Route } from "./stack";

/**
 * The screens of one role, by name. A test checks that each name in use has a screen. Every screen gets `Inputs`;
 * `Given` is what a screen may rely on.
 */
class Registry<Inputs extends object, Given = Inputs> {
  readonly #screens = new Map<string, LazyScreen<Inputs>>();

  add(rows: Record<string, LoadScreen<Given>>): void {
    for (const [name, load] of Object.entries(rows)) {
      // Callers that open a screen by its name pass the additional inputs that it requires.
      this.#screens.set(name, new LazyScreen(load as unknown as LoadScreen<Inputs>));
    }
  }

  has(name: string): boolean {
    return this.#screens.has(name);
  }

  get(name: string): ComponentType<Inputs> {
    return this.#screens.get(name)!.Screen;
  }

  /** Preloads a screen's code. Ignores errors: the screen tries again when it opens. */
  async prepare(name: string): Promise<void> {
    await this.#screens
      .get(name)
      ?.prepare()
      .catch(() => {});
  }
}

/** The inputs of every page, in addition to the fields of its route's `params`. */
export interface PageProps {
  navigator: Navigator;
  route: Route;
}

/** The inputs of a device's control view in the bottom sheet. `data` is a new copy of the record at each render. */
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

/** The inputs of a form in which the user selects the action of one device. */
export interface ActionFormProps {
  device: HomeRecord;
  /** The present action. */
  func: Fields | undefined;
  /** Whether the form is on a page. There nothing is preselected; in a bottom sheet, a default may be. */
  isPage?: boolean;
  /**
   * Renders the page or bottom sheet around the form. `result` returns the action, or an error text, `isChanged` whether
   * the user has changed the action.
   */
  frame(form: ReactNode, result: () => Fields | string, isChanged: () => boolean): ReactNode;
}

/** The inputs of a bottom sheet in which the user selects a device's trigger for a linkage. Rendered only if open. */
export interface TriggerPickerProps<R = DeviceRecord> {
  /** The record in the model, not a copy. */
  device: R;
  category: string;
  /** The present condition. */
  condition: Fields | undefined;
  /** Called with the condition, or `undefined` if there is none to add. */
  okButton(condition?: Fields): void;
  cancelButton(): void;
}

/** Each view receives records of its own kind only, because the kind's descriptor contains the name of the view. */
type AnyRecord = DeviceRecord<never> & VdeviceRecord & MeterRecord;

export const pages = new Registry<PageProps, never>();
export const controlViews = new Registry<ControlViewProps, ControlViewProps<AnyRecord>>();
export const settingsViews = new Registry<SettingsViewProps, SettingsViewProps & { deviceData: AnyRecord }>();
export const actionForms = new Registry<ActionFormProps>();
export const triggerPickers = new Registry<TriggerPickerProps>();

/** Work that runs as long as a page is on the stack, by the page's name. */
export const pageEffects = new Map<string, PageEffect>();
