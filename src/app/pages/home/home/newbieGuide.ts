import { parseRecord } from "#app/base/parseJson";
import { APP_VERSION } from "#app/communication/rest/AppUrl";
import { Storage } from "#app/model/Storage";

const KEY = "isShowNewbieGuideModal";

/** Reads whether the guide must still be shown. Each version of the app shows it once. */
export const readIsGuideDue = (answer: (isDue: boolean) => void): void =>
  Storage.get(KEY, (text) => {
    const { appversion, isAlreadyShow } = parseRecord(text) ?? {};
    answer(appversion !== APP_VERSION || isAlreadyShow !== true);
  });

export const dismissGuide = (): void =>
  Storage.save(KEY, JSON.stringify({ appversion: APP_VERSION, isAlreadyShow: true }));
