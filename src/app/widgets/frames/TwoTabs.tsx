import { appText } from "#app/translation/appText";
import "./TwoTabs.css";

interface TwoTabsProps<T extends string> {
  /** The names of the tabs, which also identify them. */
  tabs: readonly [T, T];
  selected: T;
  choose(tab: NoInfer<T>): void;
}

/** Two tabs above the content that they switch. */
export const TwoTabs = <T extends string>({ tabs, selected, choose }: TwoTabsProps<T>) => (
  <div className="twotabs">
    {tabs.map((tab) => (
      <button
        type="button"
        key={tab}
        className={tab === selected ? "sel" : ""}
        aria-pressed={tab === selected}
        onClick={() => choose(tab)}
      >
        {appText(tab)}
      </button>
    ))}
  </div>
);
