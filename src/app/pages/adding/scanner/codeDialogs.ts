import type { AlertViewProps } from "#app/widgets/dialogs/AlertView";

interface CodeDialog
  extends Required<
    Pick<AlertViewProps, "titleOfTextinputList" | "placeholderArray" | "maxLengthArray" | "keyboardTypeArray">
  > {
  noteInfo: string;
  /** Checks of the fields. The first error is shown. The fields are never empty. */
  checks: [field: number, pattern: RegExp, error: string][];
  /** The prefixes of both fields in the printed code. */
  marks: [string, string];
}

/** The dialogs for the two types of codes that users can enter. */
export const codeDialogs = {
  SN: {
    titleOfTextinputList: ["SN：", "DK："],
    placeholderArray: ["请输入SN", "请输入DK"],
    maxLengthArray: [24, 10],
    keyboardTypeArray: ["numeric", "email-address"],
    noteInfo: "注：请在设备二维码中查找设备SN、DK",
    checks: [
      [0, /^\d+$/, "SN只包含数字"],
      [0, /^.{24}$/, "SN长度不正确"],
      [1, /^[A-Za-z\d]+$/, "DK只包含数字和字母"],
    ],
    marks: ["SN:", "DK:"],
  },
  A: {
    titleOfTextinputList: ["A：", "P："],
    placeholderArray: ["请输入A", "请输入P"],
    maxLengthArray: [10, 10],
    keyboardTypeArray: ["numeric", "numeric"],
    noteInfo: "注：请在设备二维码中查找设备A、P",
    checks: [
      [0, /^\d+$/, "A只包含数字"],
      [1, /^\d+$/, "P只包含数字"],
    ],
    marks: ["A", "P"],
  },
} satisfies Record<string, CodeDialog>;
