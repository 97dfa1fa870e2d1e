import type { CSSProperties } from "react";
import { type IconState, picture } from "#app/picture/picture";

interface RenderedIcon {
  /** SVG code of an icon that takes the color of the text around it. */
  glyph?: string;
  url?: string;
}

const iconCache = new Map<string, RenderedIcon>();

function renderIcon(name: string, look: IconState | undefined): RenderedIcon {
  const key = `${name} ${look ?? ""}`;
  let entry = iconCache.get(key);
  if (!entry) {
    const svg = picture(name, look);
    entry = svg.includes("currentColor") ? { glyph: svg } : { url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
    iconCache.set(key, entry);
  }
  return entry;
}

interface PictureProps {
  name: string;
  look?: IconState;
  className?: string;
  /** Width and height (px). Defaults to those of the stylesheet. */
  size?: number;
  style?: CSSProperties;
  /**
   * Renders a background instead of an `<img>`. For rows of long lists, where images take more time than anything else.
   */
  isGround?: boolean;
}

/** Renders one of the app's icons by name. It is decorative: screen readers read the text or label next to it. */
export function Picture({ name, look, className = "", size, style: customStyle, isGround }: PictureProps) {
  const { glyph, url } = renderIcon(name, look);
  const classes = `pic ${look === "alarm" ? "alarmed " : ""}${className}`;
  const style = size === undefined ? customStyle : { width: size, height: size, ...customStyle };
  if (url && isGround)
    return <span className={`${classes} ground`} style={{ ...style, backgroundImage: `url("${url}")` }} />;
  if (url) return <img className={classes} style={style} src={url} alt="" draggable={false} />;
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the SVG code is one of our own icons
  return <span aria-hidden className={classes} style={style} dangerouslySetInnerHTML={{ __html: glyph! }} />;
}
