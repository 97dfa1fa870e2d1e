import type { Motor } from "#app/base/attachInfo";
import type { DeviceRecord } from "#app/base/records";
import { type CurtainKind, DOUBLE_CURTAIN } from "#app/catalogue/curtainKinds";
import { operationCommand, operationOf } from "#app/catalogue/curtainMotors";
import { curtainAppearance, curtainIconState } from "#app/catalogue/curtainState";
import { stateOf } from "#app/model/stateInfo";
import type { ControlViewProps } from "#app/navigation/screenRegistries";
import { textInContext } from "#app/translation/appText";
import { StatePicture } from "#app/widgets/controls/StatePicture";
import { sendDeviceCommand } from "#app/widgets/controls/sendDeviceCommand";
import { CurtainButtons } from "./CurtainButtons";
import "./curtain.css";

interface MotorControlProps {
  record: DeviceRecord;
  motor: Motor;
  pictures: CurtainKind;
  isRail?: boolean;
}

/** Shows the last operation of a motor, with buttons that control it. */
function MotorControl({ record, motor, pictures, isRail }: MotorControlProps) {
  const operation = operationOf(stateOf(record).function[motor.field]);
  return (
    <>
      <div className="stage">
        <StatePicture record={record} name={pictures[operation]} look={curtainIconState(record, operation)} />
      </div>
      <CurtainButtons
        curtain={record}
        motor={motor.field}
        operation={operation}
        isRail={isRail}
        onPress={(chosen, done) => sendDeviceCommand(record, operationCommand(motor, chosen), done)}
      />
    </>
  );
}

const motorsOf = ({ attachInfo }: DeviceRecord): readonly Motor[] => attachInfo?.curtain?.motors ?? [];

/** Control view of a curtain that supports only open, close and stop, or of another device with such a motor. */
export function SingleCurtainPage({ data }: ControlViewProps<DeviceRecord>) {
  return (
    <div className="controlview curtain">
      {motorsOf(data).map((motor) => (
        <MotorControl key={motor.field} record={data} motor={motor} {...curtainAppearance(data)} />
      ))}
    </div>
  );
}

/** Control view of a curtain with two tracks, each below its name. */
export function DoubleTrackCurtain({ data }: ControlViewProps<DeviceRecord>) {
  return (
    <div className="controlview curtain">
      {motorsOf(data).map((motor, index) => {
        const name = textInContext("curtain", `${index + 1}路`);
        return (
          <div key={motor.field} className="track" role="group" aria-label={name}>
            <b aria-hidden>{name}</b>
            <MotorControl record={data} motor={motor} pictures={DOUBLE_CURTAIN} />
          </div>
        );
      })}
    </div>
  );
}
