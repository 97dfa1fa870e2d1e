import type { LearnInputs } from "#app/automation/remote/openRemotePages";
import type { VdeviceRecord } from "#app/base/records";
import { REMOTE_CATEGORY_BOX, REMOTE_CATEGORY_FAN, REMOTE_CATEGORY_TV } from "#app/catalogue/SocketRemoteData";
import type { ControlViewProps, PageProps } from "#app/navigation/screenRegistries";
import { KeypadLearnPage } from "./KeypadLearnPage";
import { KeypadRemote } from "./KeypadRemote";

const remoteOf = (rowType: string) => (props: ControlViewProps<VdeviceRecord>) => (
  <KeypadRemote rowType={rowType} {...props} />
);
const learnPageOf = (rowType: string, loadsOnMount: boolean) => (props: PageProps & LearnInputs) => (
  <KeypadLearnPage rowType={rowType} loadsOnMount={loadsOnMount} {...props} />
);

export const NewInfraredTV = remoteOf(REMOTE_CATEGORY_TV);
export const NewInfraredTVBox = remoteOf(REMOTE_CATEGORY_BOX);
export const NewInfraredFan = remoteOf(REMOTE_CATEGORY_FAN);

export const NewTVConPage = learnPageOf(REMOTE_CATEGORY_TV, false);
export const NewTVBoxConPage = learnPageOf(REMOTE_CATEGORY_BOX, false);
export const NewFanConPage = learnPageOf(REMOTE_CATEGORY_FAN, true);
