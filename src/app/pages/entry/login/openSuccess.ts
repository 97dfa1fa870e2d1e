import { opener } from "#app/navigation/opener";

export interface SuccessInputs {
  title?: string;
}

export const openSuccess = opener("RegisterSucess");
