import { expect, test } from "vitest";
import {
  getCameraConfigWIfiTipWord,
  getCameraDisplayInfoByDT,
  getCameraIconByDT,
  getCameraInfoByCameraType,
  supportCameraTypeArray,
} from "./CameraType";

test.each([
  ["CE-C-TP1", 1, "球型摄像头 TP1", "SphericalCamera_TP1", "side_icon_camera"],
  ["TP7", 3, "球型摄像头 TP7", "SphericalCamera_TP7", "tp7_camera"],
  ["CS-C6HC-3B2WFR", 6, "C6HC互联网摄像机", "SpearCamera_C6HC", "ezviz_c6hn_icon_camera"],
  ["CS-CTQ5X-3C2WFR", 8, "CTQ5X互联网摄像机", "SpearCamera_CTQ5X", "d_bolt_camera_ezviz"],
])("recognizes the camera code %s and its type, name and icon", (cameraDT, cameraType, cameraName, name, icon) => {
  expect(getCameraDisplayInfoByDT(cameraDT)).toEqual({ cameraType, cameraName, isCanNotChangeCamreaType: true });
  expect(getCameraInfoByCameraType(cameraType)).toEqual({ cameraDT, cameraIdentifier: name });
  expect(getCameraIconByDT(name)).toBe(icon);
});

test("for an unknown camera the user selects the model, and the instructions cover all models", () => {
  const open = { cameraType: 0, cameraName: "请选择一种摄像头类型", isCanNotChangeCamreaType: false };
  expect(getCameraDisplayInfoByDT("X1")).toEqual(open);
  for (const type of [0, 9]) {
    expect(getCameraInfoByCameraType(type)).toEqual({ cameraDT: "lechange", cameraIdentifier: "SpearCamera_TF1" });
  }
  expect(getCameraConfigWIfiTipWord("X1")).toContain("TP1S/TP7");
  expect(getCameraConfigWIfiTipWord("CS-C5S-H265")).toContain("红灯、蓝灯");
  expect(supportCameraTypeArray.map(({ cameraType }) => cameraType)).toEqual([1, 2, 3, 4]);
});
