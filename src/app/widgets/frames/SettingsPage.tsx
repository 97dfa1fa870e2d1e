import { type BarPageProps, ListPage } from "./ListPage";

/** A pushed page whose content scrolls below its title bar. `className` sets the layout of the content. */
export const SettingsPage = ({ className = "", children, ...bar }: BarPageProps) => (
  <ListPage {...bar}>
    <div className={`rest ${className}`}>{children}</div>
  </ListPage>
);
