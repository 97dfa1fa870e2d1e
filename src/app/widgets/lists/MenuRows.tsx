import { appText } from "#app/translation/appText";
import { CommonCell_PTP } from "./CommonCell_PTP";

interface MenuRowsProps<Act> {
  rows: readonly (readonly [title: string, picture: string, act: Act])[];
  open(act: Act): void;
}

/** Rows that open other pages, each with an icon. */
export const MenuRows = <Act,>({ rows, open }: MenuRowsProps<Act>) => (
  <div className="rows">
    {rows.map(([title, picture, act]) => (
      <CommonCell_PTP
        key={title}
        title={appText(title)}
        leftImage={picture}
        rightImage="common_click_right"
        showImageTitleLine
        clickAction={() => open(act)}
      />
    ))}
  </div>
);
