import { appText } from "../../translation/appText";
import { isMobileNumber, isPhoneNumber } from "../../widgets/inputs/accountForm";

interface Contact {
  picture: string;
  keyboardType: "numeric" | "email";
  autoComplete: string;
  maxLength?: number;
  /** `title` is what the page calls the contact. */
  heading(title: string): string;
  placeholder(title: string): string;
  /** Why no code can be sent there; empty when all is well. */
  fault(entry: string, title: string): string;
  /** Said when the form is sent without the contact. */
  missing?: string;
  /** Once a code was asked for, another contact can't be entered. */
  staysLocked?: boolean;
  /** The password confirms the change, and the title bar sends the form. */
  asksPassword?: boolean;
}

const phone = { picture: "user_phone", keyboardType: "numeric", autoComplete: "tel", maxLength: 11 } as const;
const phoneFault = (isPhone: (entry: string) => boolean) => (entry: string) =>
  isPhone(entry) ? "" : appText("手机号码格式错误");

/** Only the beginning counts. */
const isEmail = (entry: string): boolean => /^[\w-]+@[\w-]+(\.[\w-]+)+/.test(entry);

const CONTACTS = {
  phone: {
    ...phone,
    heading: (title) => appText("绑定") + title,
    placeholder: (title) => appText("绑定的") + title,
    fault: phoneFault(isMobileNumber),
  },
  newPhone: {
    ...phone,
    heading: () => appText("更换手机号"),
    placeholder: () => appText("新手机号码"),
    fault: phoneFault(isPhoneNumber),
    missing: "请输入新手机号码",
    asksPassword: true,
  },
  email: {
    picture: "user_email",
    keyboardType: "email",
    autoComplete: "email",
    heading: (title) => appText("绑定") + title,
    placeholder: (title) => title + appText("（绑定后，不能更换）"),
    fault: (entry, title) => {
      if (!entry) return appText("请填写") + title;
      return isEmail(entry) ? "" : appText("邮箱格式错误");
    },
    staysLocked: true,
  },
} satisfies Record<string, Contact>;

export type ContactKind = keyof typeof CONTACTS;
export const contacts: Record<ContactKind, Contact> = CONTACTS;
