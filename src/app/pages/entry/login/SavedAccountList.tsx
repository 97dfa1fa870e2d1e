import type { SavedAccount } from "#app/model/savedAccounts";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./login.css";

interface SavedAccountListProps {
  accounts: SavedAccount[];
  choose(userName: string): void;
  remove(userName: string): void;
}

/** Dropdown list of the saved accounts, below the account field. */
export function SavedAccountList({ accounts, choose, remove }: SavedAccountListProps) {
  return (
    <ul className="savedaccounts" onClick={(event) => event.stopPropagation()}>
      {accounts.map(({ userName }) => (
        <li key={userName}>
          <button type="button" className="one" onClick={() => choose(userName)}>
            {userName}
          </button>
          <button type="button" aria-label={`${appText("删除")} ${userName}`} onClick={() => remove(userName)}>
            <Picture name="common_close" size={16} />
          </button>
        </li>
      ))}
    </ul>
  );
}
