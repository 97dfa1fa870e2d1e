import { type CloudCall, type CloudRequest, Refusal } from "./CloudRequest";
import { NO_SUCH_SCENE } from "./resultCodes";

function start({ home, body }: CloudCall): unknown {
  const scene = home.house.scenes.get(String(body["sceneId"]));
  if (!scene) throw new Refusal(NO_SUCH_SCENE);
  home.run(scene);
  return {};
}

export const sceneRequests: CloudRequest[] = [
  { name: "START_SCENE", method: "PUT", path: "/authsec/user/smartscene/onclick", handle: start },
];
