import {
  REMOTE_CATEGORY_AIR,
  REMOTE_CATEGORY_BOX,
  REMOTE_CATEGORY_FAN,
  REMOTE_CATEGORY_TV,
} from "#app/catalogue/SocketRemoteData";
import type { PageFor } from "#app/navigation/PageInputs";
import { BOX_KEYPAD, FAN_KEYPAD, type Keypad, TV_KEYPAD } from "./keypads";
import type { LearnInputs, MatchInputs } from "./openRemotePages";

interface RemoteKind {
  title: string;
  brandTitle: string;
  /** Missing for air conditioners, which have a state instead. */
  keypad?: Keypad;
  /** The pages for trying code sets, and for learning buttons. */
  match: PageFor<MatchInputs>;
  learn: PageFor<LearnInputs>;
}

/** Appliances for which the cloud has code sets, by category. */
export const codeSetAppliances: Record<string, RemoteKind> = {
  [REMOTE_CATEGORY_AIR]: {
    title: "空调",
    brandTitle: "选择空调品牌",
    match: "SocketAirMatchPage",
    learn: "InfraredAirEditPage",
  },
  [REMOTE_CATEGORY_TV]: {
    title: "电视",
    brandTitle: "选择电视机品牌",
    keypad: TV_KEYPAD,
    match: "NewTVMatchPage",
    learn: "NewTVConPage",
  },
  [REMOTE_CATEGORY_BOX]: {
    title: "机顶盒",
    brandTitle: "选择机顶盒品牌",
    keypad: BOX_KEYPAD,
    match: "NewTVBoxMatchPage",
    learn: "NewTVBoxConPage",
  },
  [REMOTE_CATEGORY_FAN]: {
    title: "风扇",
    brandTitle: "选择风扇品牌",
    keypad: FAN_KEYPAD,
    match: "NewFanMatchPage",
    learn: "NewFanConPage",
  },
};
