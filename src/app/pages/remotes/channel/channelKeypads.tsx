import { KeypadView } from "#app/automation/remote/KeypadView";
import {
  CHANNEL_BOX_KEYPAD,
  CHANNEL_FAN_KEYPAD,
  CHANNEL_TV_KEYPAD,
  COMMON_KEYPAD,
  type Keypad,
  PROJECTOR_KEYPAD,
} from "#app/automation/remote/keypads";
import type { VdeviceRecord } from "#app/base/records";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { useChannelRemote } from "./useChannelRemote";

type Props = ControlViewProps<VdeviceRecord>;

/** Control view of an appliance behind a gateway's IR blaster that only needs buttons. */
function ChannelKeypad({ keypad, data }: Props & { keypad: Keypad }) {
  const { use, loadingOverlay } = useChannelRemote(data);
  return (
    <>
      <KeypadView keypad={keypad} {...use} />
      {loadingOverlay}
    </>
  );
}

export const InfraredTV = (props: Props) => <ChannelKeypad keypad={CHANNEL_TV_KEYPAD} {...props} />;
export const InfraredTVBox = (props: Props) => <ChannelKeypad keypad={CHANNEL_BOX_KEYPAD} {...props} />;
export const InfraredFan = (props: Props) => <ChannelKeypad keypad={CHANNEL_FAN_KEYPAD} {...props} />;
export const InfraredCustomDevice = (props: Props) => <ChannelKeypad keypad={COMMON_KEYPAD} {...props} />;
export const InfraredProjector = (props: Props) => <ChannelKeypad keypad={PROJECTOR_KEYPAD} {...props} />;
