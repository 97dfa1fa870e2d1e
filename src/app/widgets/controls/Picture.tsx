import type { CSSProperties } from "react";
import { type IconState, picture } from "#app/picture/picture";

interface Drawn {
  /** SVG text of a bare glyph, which takes the colour of the text around it. */
  glyph?: string;
  url?: string;
}

const drawn = new Map<string, Drawn>();

function draw(name: string, look: IconState | undefined): Drawn {
  const key = `${name} ${look ?? ""}`;
  let entry = drawn.get(key);
  if (!entry) {
    const svg = picture(name, look);
    entry = svg.includes("currentColor") ? { glyph: svg } : { url: `data:image/svg+xml,${encodeURIComponent(svg)}` };
    drawn.set(key, entry);
  }
  return entry;
}

interface PictureProps {
  name: string;
  look?: IconState;
  className?: string;
  /** Side in points, where the stylesheet doesn't say. */
  size?: number;
  style?: CSSProperties;
  /** Drawn as a background. For rows of long lists, where images cost more than all else. */
  isGround?: boolean;
}

/** A picture of the app by its name. It is decoration: what it shows is said by the text or label beside it. */
export function Picture({ name, look, className = "", size, style: own, isGround }: PictureProps) {
  const { glyph, url } = draw(name, look);
  const classes = `pic ${look === "alarm" ? "alarmed " : ""}${className}`;
  const style = size === undefined ? own : { width: size, height: size, ...own };
  if (url && isGround)
    return <span className={`${classes} ground`} style={{ ...style, backgroundImage: `url("${url}")` }} />;
  if (url) return <img className={classes} style={style} src={url} alt="" draggable={false} />;
  // biome-ignore lint/security/noDangerouslySetInnerHtml: the text is one of our own drawings
  return <span className={classes} style={style} dangerouslySetInnerHTML={{ __html: glyph! }} />;
}
