import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { Overlay } from "./Overlay";

export interface AddMenuEntry {
  title: string;
  picture: string;
  choose(): void;
}

/** The menu below the add button of the title bar. */
export function AddMenu({ entries, close }: { entries: AddMenuEntry[]; close(): void }) {
  return (
    <Overlay dim="none" onGround={close} onBack={close}>
      <div className="popmenu" role="menu" aria-label={appText("添加")}>
        {entries.map(({ title, picture, choose }) => (
          <button
            type="button"
            role="menuitem"
            key={title}
            onClick={() => {
              close();
              choose();
            }}
          >
            <Picture name={picture} />
            {appText(title)}
          </button>
        ))}
      </div>
    </Overlay>
  );
}
