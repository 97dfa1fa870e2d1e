import { DeviceType } from "../../../base/DeviceType";
import type { DeviceRecord } from "../../../base/records";
import { type CurtainKind, curtainKind, DOUBLE_CURTAIN } from "../../../catalogue/curtainKinds";
import { type Motor, oneMotor, operate, operationOf, trackMotor } from "../../../catalogue/curtainMotors";
import { stateOf } from "../../../model/stateInfo";
import type { ControlViewProps } from "../../../navigation/registers";
import { Picture } from "../../../widgets/controls/Picture";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { CurtainButtons } from "./CurtainButtons";
import "./curtain.css";

/** The others number their motors. */
const WITH_ONE_MOTOR: readonly unknown[] = [
  DeviceType.TYPE_DOOYA_CURTAIN,
  DeviceType.TYPE_SPECIAL_CURTAIN,
  DeviceType.TYPE_ROLLING_DOOYA_CURTAIN,
  DeviceType.TYPE_CURTAIN_DRYCONTACT,
];

const [CURTAIN, RAIL, DOOR] = [2, 4, 9];

/** Kinds with pictures for cards only; here they look like a curtain. */
const ON_CARDS = [1, 5];

interface MotorControlProps {
  record: DeviceRecord;
  motor: Motor;
  pictures: CurtainKind;
  isRail?: boolean;
}

/** Shows what a motor was last told, and tells it more. */
function MotorControl({ record, motor, pictures, isRail }: MotorControlProps) {
  const operation = operationOf(stateOf(record).function[motor.field]);
  return (
    <>
      <Picture name={pictures[operation]} look={operation} />
      <CurtainButtons
        operation={operation}
        isRail={isRail}
        onPress={(chosen) => writeFunction(record, operate(motor, chosen))}
      />
    </>
  );
}

/** Controls a curtain that can only be told to open, close and stop, or whatever else its motor moves. */
export function SingleCurtainPage({ data }: ControlViewProps<DeviceRecord>) {
  const { deviceType } = data;
  const kind = deviceType === DeviceType.TYPE_LARGE_DOOR ? DOOR : Number(stateOf(data).function["rollingCurtain"]);
  return (
    <div className="controlview curtain">
      <MotorControl
        record={data}
        motor={WITH_ONE_MOTOR.includes(deviceType) ? oneMotor : trackMotor(1)}
        pictures={curtainKind(ON_CARDS.includes(kind) ? CURTAIN : kind)}
        isRail={kind === RAIL}
      />
    </div>
  );
}

/** Controls a curtain with two tracks. */
export function DoubleTrackCurtain({ data }: ControlViewProps<DeviceRecord>) {
  return (
    <div className="controlview curtain tracks">
      <MotorControl record={data} motor={trackMotor(1)} pictures={DOUBLE_CURTAIN} />
      <MotorControl record={data} motor={trackMotor(2)} pictures={DOUBLE_CURTAIN} />
    </div>
  );
}
