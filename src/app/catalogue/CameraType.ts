import * as models from "#app/base/cameraModels";

interface CameraModel {
  code: string;
  identifier: string;
  name: string;
  icon: string;
  /** How to prepare the camera for receiving its Wi-Fi settings. */
  hint: string;
}

const BOLT = "d_bolt_camera";
const GREEN_LIGHT = "2、等待摄像头呼吸灯绿灯闪烁，此时处于配网状态。";
const BLUE_LIGHT = "2、长按reset键，等待摄像头蓝灯快闪，此时处于配网状态。";
const RED_AND_BLUE = "2、长按reset键3秒，等待摄像头红灯、蓝灯交替闪烁，此时处于配网状态。";
const ANY_HINT =
  "2、根据说明书操作，使摄像头处于配网状态: \n\n TP1S/TP7: 等待呼吸灯绿灯闪烁。 \n TP1   : 长按配对键，等待摄像头呼吸灯绿灯闪烁。 \n TF1   : 等待摄像头指示灯红灯闪烁，此时处于配网状态。";

/** A model's type number is its index plus 1. */
const MODELS: readonly CameraModel[] = [
  {
    code: models.TP1,
    identifier: models.LECHANGE_TYPE_SPHERICAL_TP1,
    name: "球型摄像头 TP1",
    icon: "side_icon_camera",
    hint: "2、长按配对键，等待摄像头呼吸灯绿灯闪烁，此时处于配网状态。",
  },
  {
    code: models.TP1S,
    identifier: models.LECHANGE_TYPE_SPHERICAL_TP1S,
    name: "球型摄像头 TP1S",
    icon: "side_icon_camera",
    hint: GREEN_LIGHT,
  },
  {
    code: models.TP7,
    identifier: models.LECHANGE_TYPE_SPHERICAL_TP7,
    name: "球型摄像头 TP7",
    icon: "tp7_camera",
    hint: GREEN_LIGHT,
  },
  {
    code: models.TF1,
    identifier: models.LECHANGE_TYPE_SPEAR_TF1,
    name: "枪机摄像头 TF1",
    icon: BOLT,
    hint: "2、等待摄像头指示灯红灯闪烁，此时处于配网状态。",
  },
  {
    code: models.C6HN,
    identifier: models.EZVIZ_TYPE_SPEAR_C6HN,
    name: "C6HN互联网摄像机",
    icon: "ezviz_c6hn_icon_camera",
    hint: BLUE_LIGHT,
  },
  {
    code: models.C6HC,
    identifier: models.EZVIZ_TYPE_SPEAR_C6HC,
    name: "C6HC互联网摄像机",
    icon: "ezviz_c6hn_icon_camera",
    hint: BLUE_LIGHT,
  },
  {
    code: models.C5S,
    identifier: models.EZVIZ_TYPE_SPEAR_C5S,
    name: "C5S互联网摄像机",
    icon: "ezviz_c6hn_icon_camera",
    hint: RED_AND_BLUE,
  },
  {
    code: models.CTQ5X,
    identifier: models.EZVIZ_TYPE_SPEAR_CTQ5X,
    name: "CTQ5X互联网摄像机",
    icon: "d_bolt_camera_ezviz",
    hint: RED_AND_BLUE,
  },
];

const ICONS: ReadonlyMap<unknown, string> = new Map([
  [models.LECHANGE_TYPE_SPHERICAL, "side_icon_camera"],
  [models.LECHANGE_TYPE_SPEAR, BOLT],
  ...MODELS.map(({ identifier, icon }) => [identifier, icon] as const),
]);

const modelIndex = (code: unknown): number => MODELS.findIndex((model) => model.code === code);

/** A model as a picker shows it. */
interface CameraChoice {
  /** Type number, 0 if none is selected. */
  cameraType: number;
  cameraName: string;
}

/** The LeChange models, for manual selection. */
export const supportCameraTypeArray: readonly CameraChoice[] = MODELS.slice(0, 4).map(({ name }, index) => ({
  cameraType: index + 1,
  cameraName: name,
}));

/** Returns the model for a camera's code, which then can't be changed. For unknown codes the user selects the model. */
export function getCameraDisplayInfoByDT(code: unknown): CameraChoice & { isCanNotChangeCamreaType: boolean } {
  const index = modelIndex(code);
  const cameraName = MODELS[index]?.name ?? "请选择一种摄像头类型";
  return { cameraType: index + 1, cameraName, isCanNotChangeCamreaType: index >= 0 };
}

/** Returns the fields that are stored for a model's type number. */
export function getCameraInfoByCameraType(type: number): { cameraDT: string; cameraIdentifier: string } {
  const { code = "lechange", identifier = models.LECHANGE_TYPE_SPEAR_TF1 } = MODELS[type - 1] ?? {};
  return { cameraDT: code, cameraIdentifier: identifier };
}

export const getCameraConfigWIfiTipWord = (code: unknown): string => MODELS[modelIndex(code)]?.hint ?? ANY_HINT;

export const getCameraIconByDT = (identifier: unknown): string => ICONS.get(identifier) ?? BOLT;
