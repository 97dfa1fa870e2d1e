/** Camera models, as the code on the camera and the cloud name them. */
export const TP1 = "CE-C-TP1";
export const TP1S = "TP1S";
export const TP7 = "TP7";
export const TF1 = "TF1";
export const C6HN = "CS-C6HN-1C2WFR";
export const C6HC = "CS-C6HC-3B2WFR";
export const C5S = "CS-C5S-H265";
export const CTQ5X = "CS-CTQ5X-3C2WFR";

/** Camera models, as the `icon` of a camera's record names them. Two are for a family whose model is unknown. */
export const LECHANGE_TYPE_SPHERICAL = "SphericalCamera";
export const LECHANGE_TYPE_SPHERICAL_TP1 = "SphericalCamera_TP1";
export const LECHANGE_TYPE_SPHERICAL_TP1S = "SphericalCamera_TP1S";
export const LECHANGE_TYPE_SPHERICAL_TP7 = "SphericalCamera_TP7";
export const LECHANGE_TYPE_SPEAR = "SpearCamera";
export const LECHANGE_TYPE_SPEAR_TF1 = "SpearCamera_TF1";
export const EZVIZ_TYPE_SPEAR_C6HN = "SpearCamera_C6HN";
export const EZVIZ_TYPE_SPEAR_C6HC = "SpearCamera_C6HC";
export const EZVIZ_TYPE_SPEAR_C5S = "SpearCamera_C5S";
export const EZVIZ_TYPE_SPEAR_CTQ5X = "SpearCamera_CTQ5X";

/** Part of the URL at the start of codes of EZVIZ cameras. No other code contains a dot. */
export const EZVIZ_MARK = "iz.";
