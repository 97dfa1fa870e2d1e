import type { AlertViewProps } from "#app/widgets/dialogs/AlertView";

interface CodeDialog
  extends Required<
    Pick<AlertViewProps, "titleOfTextinputList" | "placeholderArray" | "maxLengthArray" | "keyboardTypeArray">
  > {
  noteInfo: string;
  /** What each field has to be, in the order in which it is said. None comes empty. */
  checks: [field: number, form: RegExp, fault: string][];
  /** The code as it is printed. */
  marks: [string, string];
}

/** The two sorts of codes that people can type. */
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
