import { type ReactNode, useEffect, useRef, useState } from "react";
import { toastShow } from "#app/base/toast";
import { photoUrl } from "#app/model/wallpaper";
import { HouesPicture } from "#app/picture/HouesPicture";
import { pickPhoto } from "#app/platform/photos";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { PopUpBoxModal } from "#app/widgets/dialogs/PopUpBox";
import { usePress } from "#app/widgets/hooks/usePress";
import { PhotoCutView } from "./PhotoCutView";
import type { useWallpaperChoice } from "./useWallpaperChoice";
import "./house.css";

/** Free space (px) at both ends of the strip. */
const MARGIN = 20;

/**
 * Scrolls the strip by the mouse wheel, the only way with a mouse. At the end of the strip the wheel scrolls the page.
 */
function scrollByWheel(strip: HTMLElement): () => void {
  const onWheel = (event: WheelEvent) => {
    if (Math.abs(event.deltaX) > Math.abs(event.deltaY)) return;
    const previousLeft = strip.scrollLeft;
    strip.scrollLeft += event.deltaY;
    if (strip.scrollLeft !== previousLeft) event.preventDefault();
  };
  strip.addEventListener("wheel", onWheel, { passive: false });
  return () => strip.removeEventListener("wheel", onWheel);
}

interface TileProps {
  label: string;
  isSelected: boolean;
  tap(): void;
  longPress?(): void;
  children: ReactNode;
}

/**
 * Scrolls the strip until a tile is completely visible. Doesn't scroll anything else, because the page may still be
 * sliding in.
 */
function scrollIntoStrip(tile: HTMLElement): void {
  const strip = tile.parentElement!;
  const [own, window] = [tile.getBoundingClientRect(), strip.getBoundingClientRect()];
  strip.scrollLeft += Math.max(own.right + MARGIN - window.right, 0) + Math.min(own.left - MARGIN - window.left, 0);
}

function Tile({ label, isSelected, tap, longPress, children }: TileProps) {
  const tile = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    if (isSelected) scrollIntoStrip(tile.current!);
  }, [isSelected]);
  const mark = isSelected ? appText("当前使用") : "";
  return (
    <button
      type="button"
      ref={tile}
      className={isSelected ? "sel" : ""}
      aria-label={`${mark} ${label}`.trim()}
      aria-pressed={isSelected}
      {...usePress(tap, longPress)}
    >
      {children}
      <small>{mark}</small>
    </button>
  );
}

/** Wallpapers to select: the built-in ones, the user's own photos, and a button to add a photo. */
export function WallpaperStrip({ choice }: { choice: ReturnType<typeof useWallpaperChoice> }) {
  const { index, photos, photo, chooseBuiltIn, choosePhoto, add, remove } = choice;
  const [photoToCrop, setPhotoToCrop] = useState<HTMLCanvasElement>();
  const [photoToDelete, setPhotoToDelete] = useState<string>();
  const title = appText("家庭主题壁纸");
  const own = appText("自定义");
  return (
    <>
      <section className="wallpapers" ref={scrollByWheel} aria-label={title}>
        {HouesPicture.map((name, place) => (
          <Tile
            key={name}
            label={`${title} ${place + 1}`}
            isSelected={!photo && place === index}
            tap={() => chooseBuiltIn(place)}
          >
            <Picture name={name} />
          </Tile>
        ))}
        {photos.map((text, place) => (
          <Tile
            key={place}
            label={`${own} ${place + 1}`}
            isSelected={text === photo}
            tap={() => choosePhoto(text)}
            longPress={() => setPhotoToDelete(text)}
          >
            <img className="pic" src={photoUrl(text)} alt="" draggable={false} />
          </Tile>
        ))}
        <button
          type="button"
          onClick={() => pickPhoto(setPhotoToCrop, () => toastShow(appText("文件操作失败，请重试")))}
        >
          <span className="pic add">
            <Picture name="common_add_round" />
          </span>
          <small>{own}</small>
        </button>
      </section>
      {photoToCrop && (
        <PhotoCutView
          photo={photoToCrop}
          cancel={() => setPhotoToCrop(undefined)}
          choose={(text) => {
            setPhotoToCrop(undefined);
            add(text);
          }}
        />
      )}
      <PopUpBoxModal
        visible={photoToDelete !== undefined}
        tipMessage={appText("是否删除选中的图片")}
        cancleButtonAction={() => setPhotoToDelete(undefined)}
        okButtonAction={() => {
          setPhotoToDelete(undefined);
          if (photoToDelete !== undefined) remove(photoToDelete);
        }}
      />
    </>
  );
}
