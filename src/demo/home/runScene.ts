import { recordsIn } from "#app/base/parseJson";
import type { Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { CONTROL_MATCHED } from "#app/catalogue/SocketRemoteData";
import { isWithinDateCondition } from "../clock/isWithinDateCondition";
import { sendKey } from "../cloud/remote";
import type { Device } from "../devices/Device";
import { deviceIn } from "../house/House";
import type { Home } from "./Home";

/** `above` contains the scenes that have led to this action. */
type Act = (home: Home, action: Fields, above: Fields[]) => void;

/** Returns the device of an action, unless the device is offline or deleted. */
function deviceOf(home: Home, { deviceKey }: Fields): Device | undefined {
  const device = deviceIn(home.house, deviceKey);
  return device && home.isReachable(device) ? device : undefined;
}

const write: Act = (home, action) => {
  const device = deviceOf(home, action);
  if (device) home.report(device, home.write(device, action));
};

/** Executes an action, by its type. */
const acts = new Map<string, Act>([
  ["controlDevice", write],
  ["controlMqttDevice", write],
  [
    "controlInfrared",
    (home, action) => {
      const master = deviceOf(home, action);
      const remote = master?.record.vdeviceList?.find(({ vdeviceId }) => sameId(vdeviceId, action["function"].id));
      const { controlType = remote?.controlType } = action["function"];
      if (master && remote) sendKey(home, master, remote, action["function"], !sameId(controlType, CONTROL_MATCHED));
    },
  ],
  [
    "defence",
    (home, { defenceId, defenceState }) => {
      const zone = home.house.zones.get(String(defenceId));
      if (zone && home.alarmSystem.setZoneState(zone, defenceState)) home.sendNotice("updateDefence", zone);
    },
  ],
  [
    "smartScene",
    (home, { sceneId }, above) => {
      const scene = home.house.scenes.get(String(sceneId));
      if (scene && !above.includes(scene)) runScene(home, scene, above);
    },
  ],
]);

const stepOf = ({ sort }: Fields): number => Number(sort ?? 0);
const delayOf = ({ delay }: Fields): number => Number(delay ?? 0);

/** Executes the actions of a scene or linkage step by step, if they are allowed then. Devices report the changes. */
export function runScene(home: Home, scene: Fields, above: Fields[] = []): void {
  const actions = recordsIn(scene["actionList"]);
  let begin = 0;
  for (const step of [...new Set(actions.map(stepOf))].sort((a, b) => a - b)) {
    const together = actions.filter((action) => stepOf(action) === step);
    for (const action of together)
      home.schedule((begin + delayOf(action)) * 1000, () => {
        if (isWithinDateCondition(action, new Date(home.now())))
          acts.get(action["type"])?.(home, action, [...above, scene]);
      });
    begin += Math.max(...together.map(delayOf));
  }
}
