import { useRef } from "react";
import type { Fail } from "#app/communication/rest/Fetch";
import { isRejection } from "#app/communication/rest/failureText";

interface NewAccount {
  name: string;
  /** Empty if the user wants none. */
  password: string;
}

/**
 * For a page that creates an account. If the account was created, but the cloud's reply was lost, a retry fails with
 * `takenText`: that is treated as a success.
 */
export function useUnconfirmedAccounts(takenText: string) {
  /** The accounts whose requests got no reply. */
  const unconfirmed = useRef<NewAccount[]>([]);
  const sentAs = (name: string) => unconfirmed.current.filter((account) => account.name === name);
  return {
    /** Returns whether this page may have created an account with this name. */
    mayExist: (name: string): boolean => sentAs(name).length > 0,
    /** Returns the `fail` callback to pass to the request. */
    failUnlessCreated:
      (account: NewAccount, ok: () => void, fail: Fail): Fail =>
      (failure) => {
        const { name, password } = account;
        const sent = sentAs(name);
        // A user who enters another password now must learn that the account may not have it.
        const hasPassword = !password || sent.every((earlier) => earlier.password === password);
        if (failure === takenText && sent.length > 0 && hasPassword) return ok();
        if (!isRejection(failure)) unconfirmed.current.push(account);
        fail(failure);
      },
  };
}
