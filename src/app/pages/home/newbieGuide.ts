import { parseRecord } from "../../base/parseJson";
import { APP_VERSION } from "../../communication/rest/AppUrl";
import { Storage } from "../../model/Storage";

const KEY = "isShowNewbieGuideModal";

/** Whether the user has yet to be told what has moved; each version of the app tells anew. */
export const readGuideDue = (answer: (isDue: boolean) => void): void =>
  Storage.get(KEY, (text) => {
    const { appversion, isAlreadyShow } = parseRecord(text) ?? {};
    answer(appversion !== APP_VERSION || isAlreadyShow !== true);
  });

export const dismissGuide = (): void =>
  Storage.save(KEY, JSON.stringify({ appversion: APP_VERSION, isAlreadyShow: true }));
