import { type CSSProperties, type ReactNode, useContext, useRef, useState } from "react";
import { CoveredContext } from "#app/navigation/CoveredContext";
import { Picture } from "#app/widgets/controls/Picture";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import "./main.css";

export interface TabItem {
  icon: string;
  selectedIcon: string;
  title: string;
  page: ReactNode;
  onPress?(): void;
  /** Loads the page's code. Until then a tap leaves the previous page on screen, which ignores input. */
  load?(): Promise<void>;
  /** Numbers are shown up to 99, `true` as a dot. */
  badge?: number | boolean;
  /** Enlarged icon that extends above the bar. */
  point?: boolean;
}

interface TabBarViewProps {
  items: TabItem[];
  defaultPage?: number;
  navFontSize?: number;
  navTextColor?: string;
  navTextColorSelected?: string;
  onItemSelected?(index: number): void;
  style?: CSSProperties;
  badgeStyle?: CSSProperties;
}

function Badge({ badge, style }: { badge: TabItem["badge"]; style?: CSSProperties }) {
  if (!badge) return null;
  return (
    <i className={badge === true ? "badge dot" : "badge"} style={style}>
      {badge !== true && Math.min(badge, 99)}
    </i>
  );
}

/** Tab bar with its pages. A page is mounted when its tab is first selected, and stays mounted. */
export function TabBarView({
  items,
  defaultPage = 0,
  navFontSize = 14,
  navTextColor = "black",
  navTextColorSelected = "#FF9100",
  onItemSelected,
  style,
  badgeStyle,
}: TabBarViewProps) {
  if (items.length < 2) throw new Error("at least two child component are needed.");
  const covered = useContext(CoveredContext);
  const [selectedIndex, setSelected] = useState(defaultPage in items ? defaultPage : 0);
  const [mountedTabs, setMountedTabs] = useState(new Set([selectedIndex]));
  // Reports the initial tab.
  useOnMount(() => {
    onItemSelected?.(selectedIndex);
  });
  const [shownIndex, setShown] = useState(selectedIndex);
  const newest = useRef(selectedIndex);
  const show = (index: number) => {
    setMountedTabs((before) => new Set([...before, index]));
    setShown(index);
    onItemSelected?.(index);
  };
  const select = (index: number) => {
    const { onPress, load } = items[index]!;
    onPress?.();
    newest.current = index;
    setSelected(index);
    if (!load || mountedTabs.has(index)) show(index);
    else void load().then(() => newest.current === index && show(index));
  };
  return (
    <div className="tabbed">
      {items.map(
        ({ page }, index) =>
          mountedTabs.has(index) && (
            <CoveredContext key={index} value={covered || index !== shownIndex}>
              <div
                className="tabpage"
                hidden={index !== shownIndex}
                inert={index !== selectedIndex}
                aria-hidden={index !== selectedIndex}
              >
                {page}
              </div>
            </CoveredContext>
          ),
      )}
      <nav className="tabs" style={{ fontSize: navFontSize, ...style }}>
        {items.map(({ icon, selectedIcon, title, badge, point }, index) => {
          const isSelected = index === selectedIndex;
          return (
            <button
              type="button"
              key={index}
              className={`${isSelected ? "sel" : ""} ${point ? "point" : ""}`}
              style={{ color: isSelected ? navTextColorSelected : navTextColor }}
              aria-current={isSelected ? "page" : undefined}
              onClick={() => select(index)}
            >
              <Picture name={isSelected ? selectedIcon : icon} />
              <Badge badge={badge} style={badgeStyle} />
              <span className="one">{title}</span>
            </button>
          );
        })}
      </nav>
    </div>
  );
}
