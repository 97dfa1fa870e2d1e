import { BarPage, type BarPageProps } from "./BarPage";

/** A pushed page whose contents scroll under its title bar; `className` says how they are laid out. */
export const SettingsPage = ({ className = "", children, ...bar }: BarPageProps) => (
  <BarPage {...bar}>
    <div className={`rest ${className}`}>{children}</div>
  </BarPage>
);
