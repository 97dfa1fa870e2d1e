import { readSavedLogin, type SavedLogin } from "#app/model/savedAccounts";
import { useOnMountBeforePaint } from "#app/widgets/hooks/useOnMountBeforePaint";

/** Hands over whom the phone remembers, once and before the form is painted, if it is `known` by then. */
export function useSavedLogin(known: SavedLogin | undefined, begin: (saved: SavedLogin) => void): void {
  useOnMountBeforePaint(() => {
    let isOpen = true;
    if (known) begin(known);
    else void readSavedLogin().then((saved) => isOpen && begin(saved));
    return () => {
      isOpen = false;
    };
  });
}
