import type { ReactNode } from "react";
import { Picture } from "../controls/Picture";
import { useStatusBarColor } from "../hooks/useStatusBarColor";
import { useWallpaper } from "../hooks/useWallpaper";
import "./WallpaperTab.css";

/** A tab on the wallpaper of the home. `className` is the root class of the tab's own stylesheet. */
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
