import { type ReactNode, useCallback, useMemo, useRef, useState } from "react";
import { SectionHead } from "./SectionHead";
import type { ChooserSection } from "./sectionsByRoom";
import { VirtualizedList, type VirtualizedListHandle } from "./VirtualizedList";

/** Height of a row (px), which its cell must have. */
export const ROW_HEIGHT = 55;
const HEADING = 50;

interface ChooserListProps<T> {
  sections: readonly ChooserSection<T>[];
  /** Must be the same function on each render: otherwise all rows are rendered again. */
  row(item: T): ReactNode;
  /** Buttons on the right of a heading, for all of its rows. Like `row`, must be the same function on each render. */
  aside?(section: ChooserSection<T>): ReactNode;
  /** Shown if there are no sections. */
  none: ReactNode;
}

/** A heading, or one of the rows below it. */
type Line<T> = { section: ChooserSection<T>; index: number } | { item: T };

const isHeading = <T,>(line: Line<T>): boolean => "section" in line;
const heightOf = <T,>(line: Line<T>): number => (isHeading(line) ? HEADING : ROW_HEIGHT);

/**
 * A list of devices in collapsible sections, which stay collapsed when `sections` changes. Change the `key` of this
 * component, for example with the filter, to start at the top with all sections expanded.
 */
export function ChooserList<T>({ sections, row, aside, none }: ChooserListProps<T>) {
  const list = useRef<VirtualizedListHandle>(null);
  const [closed, setClosed] = useState<ReadonlySet<string>>(new Set());
  const lines = useMemo(() => {
    const all: Line<T>[] = [];
    for (const section of sections) {
      if (section.roomName !== undefined) all.push({ section, index: all.length });
      if (!closed.has(section.key)) for (const item of section.data) all.push({ item });
    }
    return all;
  }, [sections, closed]);
  const renderLine = useCallback(
    (line: Line<T>) => {
      if ("item" in line) return row(line.item);
      const { key, roomName } = line.section;
      const isOpen = !closed.has(key);
      const toggle = () => {
        list.current?.scrollBackTo(line.index);
        setClosed(isOpen ? new Set([...closed, key]) : new Set([...closed].filter((other) => other !== key)));
      };
      return (
        <SectionHead name={roomName ?? ""} isOpen={isOpen} toggle={toggle}>
          {aside?.(line.section)}
        </SectionHead>
      );
    },
    [row, aside, closed],
  );
  if (sections.length === 0) return <div className="longlist">{none}</div>;
  return <VirtualizedList items={lines} heightOf={heightOf} row={renderLine} isHeading={isHeading} ref={list} />;
}
