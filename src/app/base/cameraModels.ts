/** What a camera's code and the cloud call its model. */
export const TP1 = "CE-C-TP1";
export const TP1S = "TP1S";
export const TP7 = "TP7";
export const TF1 = "TF1";
export const C6HN = "CS-C6HN-1C2WFR";
export const C6HC = "CS-C6HC-3B2WFR";
export const C5S = "CS-C5S-H265";
export const CTQ5X = "CS-CTQ5X-3C2WFR";
