import { type BarPageProps, ListPage } from "./ListPage";

/** A pushed page whose contents scroll under its title bar; `className` says how they are laid out. */
export const SettingsPage = ({ className = "", children, ...bar }: BarPageProps) => (
  <ListPage {...bar}>
    <div className={`rest ${className}`}>{children}</div>
  </ListPage>
);
