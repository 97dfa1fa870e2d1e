import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { useStatusBarColor } from "../hooks/useStatusBarColor";
import { useWallpaper } from "../hooks/useWallpaper";
import "./WallpaperTab.css";

/** A tab that stands on the wallpaper of the house; `className` is the root of its own looks. */
export function WallpaperTab({ className, children }: { className: string; children: ReactNode }) {
  const { photo, name } = useWallpaper();
  useStatusBarColor(photo ? undefined : name);
  return (
    <div className={`wallpaper ${className}${photo ? " photo" : ""}`}>
      {photo ? <img className="fill" src={photo} alt="" /> : <Picture name={name} className="fill" />}
      {photo && <div className="veil" />}
      {children}
    </div>
  );
}
