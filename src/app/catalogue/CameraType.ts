/** What a camera's record calls its model, and the picture of that model. */
const PICTURES: ReadonlyMap<unknown, string> = new Map([
  ["SphericalCamera", "side_icon_camera"],
  ["SphericalCamera_TP1", "side_icon_camera"],
  ["SphericalCamera_TP1S", "side_icon_camera"],
  ["SphericalCamera_TP7", "tp7_camera"],
  ["SpearCamera_C6HN", "ezviz_c6hn_icon_camera"],
  ["SpearCamera_C6HC", "ezviz_c6hn_icon_camera"],
  ["SpearCamera_C5S", "ezviz_c6hn_icon_camera"],
  ["SpearCamera_CTQ5X", "d_bolt_camera_ezviz"],
]);

export const getCameraIconByDT = (identifier: unknown): string => PICTURES.get(identifier) ?? "d_bolt_camera";
