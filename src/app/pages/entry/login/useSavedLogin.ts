import { readSavedLogin, type SavedLogins } from "#app/model/savedAccounts";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";

/** Passes the saved login to `begin`, once. If it is already `known`, this happens before the form is painted. */
export function useSavedLogin(known: SavedLogins | undefined, begin: (saved: SavedLogins) => void): void {
  useOnMountBeforePaint(() => {
    let isOpen = true;
    if (known) begin(known);
    else void readSavedLogin().then((saved) => isOpen && begin(saved));
    return () => {
      isOpen = false;
    };
  });
}
