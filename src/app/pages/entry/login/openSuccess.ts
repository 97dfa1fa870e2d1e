import type { Navigator } from "#app/navigation/stack";

export interface SuccessInputs {
  title?: string;
}

export const openSuccess = (navigator: Navigator, inputs: SuccessInputs): void =>
  navigator.push({ name: "RegisterSucess", component: "RegisterSucess", params: inputs });
