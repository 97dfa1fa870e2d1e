import { appText } from "#app/translation/appText";
import "./TwoTabs.css";

interface TwoTabsProps<T extends string> {
  /** By what they are called. */
  tabs: readonly [T, T];
  chosen: T;
  choose(tab: NoInfer<T>): void;
}

/** Two sides of one thing, above what shows them. */
export const TwoTabs = <T extends string>({ tabs, chosen, choose }: TwoTabsProps<T>) => (
  <div className="twotabs">
    {tabs.map((tab) => (
      <button
        type="button"
        key={tab}
        className={tab === chosen ? "sel" : ""}
        aria-pressed={tab === chosen}
        onClick={() => choose(tab)}
      >
        {appText(tab)}
      </button>
    ))}
  </div>
);
