import type { Fields } from "#app/base/records";
import { appText, isEng } from "#app/translation/appText";

const MODES = ["制冷", "制热", "自动", "送风", "除湿"];
const SWINGS = ["摆风", "固定风"];
const SPEEDS = ["自动", "弱风", "中风", "强风"];

const word = (words: string[], number: number): string => (words[number] ? appText(words[number]) : "");

/** Air conditioners count degrees from 16 °C. A status without a temperature has no value or -1. */
const degrees = (temperature: unknown): string => {
  const steps = Number(temperature ?? -1);
  return steps >= 0 ? `${steps + 16}℃` : "";
};

/** Returns the status of an air conditioner as text: "开  制冷23℃摆风弱风". */
export function showText(status: Fields | undefined): string {
  if (!status) return "";
  if (Number(status["acPower"]) === 1) return appText("关");
  const { acMode, acTemp, acWindDir, acWindSpeed } = status;
  const words = [word(MODES, acMode), degrees(acTemp), word(SWINGS, acWindDir), word(SPEEDS, acWindSpeed)];
  return `${appText("开")}  ${words.filter(Boolean).join(isEng() ? " " : "")}`;
}

/** Returns the status of a water heater as text: "开  45℃". */
export function showTextHeater(status: Fields | undefined): string {
  if (!status) return "";
  if (Number(status["acPower"]) === 1) return appText("关");
  const { acTemp } = status;
  return `${appText("开")}  ${acTemp === undefined || acTemp === null ? "" : `${acTemp}℃`}`;
}
