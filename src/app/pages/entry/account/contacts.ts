import { appText, isEng } from "#app/translation/appText";
import { isMobileNumber, isPhoneNumber } from "#app/widgets/inputs/accountForm";

interface Contact {
  picture: string;
  keyboardType: "numeric" | "email";
  autoComplete: string;
  maxLength?: number;
  /** `title` is the name of the contact, such as 手机号. */
  heading(title: string): string;
  placeholder(title: string): string;
  /** Returns why no code can be sent to the contact, "" if it is valid. */
  findError(entry: string, title: string): string;
  /** Error message if the form is submitted without a contact. */
  missing?: string;
  /** The contact can't be changed after a code was requested. */
  staysLocked?: boolean;
  /** The form also asks for the password, and its submit button is in the title bar. */
  asksPassword?: boolean;
}

/** Adapts a title to the middle of a sentence. */
const inSentence = (title: string): string => (isEng() ? title.charAt(0).toLowerCase() + title.slice(1) : title);

const phone = { picture: "user_phone", keyboardType: "numeric", autoComplete: "tel", maxLength: 11 } as const;
const phoneError = (isPhone: (entry: string) => boolean) => (entry: string) =>
  isPhone(entry) ? "" : appText("手机号码格式错误");

/** Checks only the beginning of the text. */
const isEmail = (entry: string): boolean => /^[\w-]+@[\w-]+(\.[\w-]+)+/.test(entry);

const CONTACTS = {
  phone: {
    ...phone,
    heading: (title) => appText("绑定") + inSentence(title),
    placeholder: (title) => appText("绑定的") + title,
    findError: phoneError(isMobileNumber),
  },
  newPhone: {
    ...phone,
    heading: () => appText("更换手机号"),
    placeholder: () => appText("新手机号码"),
    findError: phoneError(isPhoneNumber),
    missing: "请输入新手机号码",
    asksPassword: true,
  },
  email: {
    picture: "user_email",
    keyboardType: "email",
    autoComplete: "email",
    heading: (title) => appText("绑定") + inSentence(title),
    placeholder: (title) => title + appText("（绑定后，不能更换）"),
    findError: (entry, title) => {
      if (!entry) return appText("请填写") + inSentence(title);
      return isEmail(entry) ? "" : appText("邮箱格式错误");
    },
    staysLocked: true,
  },
} satisfies Record<string, Contact>;

/** Returns the message after a contact was bound. */
export const contactBoundText = (title: string): string =>
  isEng() ? appText("绑定成功") : appText("绑定") + title + appText("成功");

export type ContactKind = keyof typeof CONTACTS;
export const contacts: Record<ContactKind, Contact> = CONTACTS;
