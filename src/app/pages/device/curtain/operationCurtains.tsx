import type { Motor } from "../../../base/attachInfo";
import type { DeviceRecord } from "../../../base/records";
import { type CurtainKind, DOUBLE_CURTAIN } from "../../../catalogue/curtainKinds";
import { operate, operationOf } from "../../../catalogue/curtainMotors";
import { movedBy } from "../../../catalogue/curtainState";
import { stateOf } from "../../../model/stateInfo";
import type { ControlViewProps } from "../../../navigation/registers";
import { Picture } from "../../../widgets/controls/Picture";
import { writeFunction } from "../../../widgets/controls/writeFunction";
import { CurtainButtons } from "./CurtainButtons";
import "./curtain.css";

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

const motorsOf = ({ attachInfo }: DeviceRecord): readonly Motor[] => attachInfo?.curtain?.motors ?? [];

/** Controls a curtain that can only be told to open, close and stop, or whatever else its motor moves. */
export function SingleCurtainPage({ data }: ControlViewProps<DeviceRecord>) {
  return (
    <div className="controlview curtain">
      {motorsOf(data).map((motor) => (
        <MotorControl key={motor.field} record={data} motor={motor} {...movedBy(data)} />
      ))}
    </div>
  );
}

/** Controls a curtain with two tracks. */
export function DoubleTrackCurtain({ data }: ControlViewProps<DeviceRecord>) {
  return (
    <div className="controlview curtain tracks">
      {motorsOf(data).map((motor) => (
        <MotorControl key={motor.field} record={data} motor={motor} pictures={DOUBLE_CURTAIN} />
      ))}
    </div>
  );
}
