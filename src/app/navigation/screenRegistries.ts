import type { ComponentType, ReactNode } from "react";
import type { DeviceRecord, Fields, HomeRecord, MeterRecord, VdeviceRecord } from "#app/base/records";
import { LazyScreen, type Load } from "./LazyScreen";
import type { Navigator, PageEffect, Route } from "./stack";

/**
 * The screens of one role, by name. A test checks that each name in use has a screen. Every screen gets `Inputs`;
 * `Given` is what a screen may rely on.
 */
class Register<Inputs extends object, Given = Inputs> {
  readonly #screens = new Map<string, LazyScreen<Inputs>>();

  add(rows: Record<string, Load<Given>>): void {
    for (const [name, load] of Object.entries(rows)) {
      // Whoever opens a screen by its name gives it the inputs that it takes beyond the common ones.
      this.#screens.set(name, new LazyScreen(load as unknown as Load<Inputs>));
    }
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

/** A view takes the record of its own kind of device: the kind's descriptor, which names the view, guarantees it. */
type AnyRecord = DeviceRecord & VdeviceRecord & MeterRecord;

export const pages = new Register<PageProps, never>();
export const controlViews = new Register<ControlViewProps, ControlViewProps<AnyRecord>>();
export const settingsViews = new Register<SettingsViewProps, SettingsViewProps & { deviceData: AnyRecord }>();
export const actionForms = new Register<ActionFormProps>();
export const triggerPickers = new Register<TriggerPickerProps>();

/** Work that starts with a page's place on the stack, by the page's name. */
export const pageEffects = new Map<string, PageEffect>();
