import { pages } from "../../navigation/registers";

pages.add({
  DeviceConfigSceneView: () => import("./DeviceConfigSceneView").then((module) => module.DeviceConfigSceneView),
  ImageSelectPageFourInch: () => import("./ImageSelectPageFourInch").then((module) => module.ImageSelectPageFourInch),
});
