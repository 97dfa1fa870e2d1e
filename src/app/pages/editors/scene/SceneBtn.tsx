import { type ReactNode, useEffect, useState } from "react";
import type { SceneRecord } from "#app/base/records";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { sceneIcon } from "./SceneIcon";

const MIN_SPINNER_MS = 1500;

/** The icon and name of a scene. `children` are rendered around the icon. */
export const SceneIconAndName = ({ scene, children }: { scene: SceneRecord; children?: ReactNode }) => (
  <>
    <span className="icon">
      <Picture name={sceneIcon(scene.imageId)} />
      {children}
    </span>
    <span className="one">{scene.alias}</span>
  </>
);

interface SceneBtnProps {
  data: SceneRecord;
  clickScene(): void;
  longPressScene(): void;
  className?: string;
}

/**
 * The button of a scene, four per row. After a tap a spinner shows until the reply arrives, at least for 1.5 s, so that
 * it is visible.
 */
export function SceneBtn({ data, clickScene, longPressScene, className = "scene" }: SceneBtnProps) {
  const [spinning, setSpinning] = useState(false);
  useEffect(() => {
    if (!spinning) return;
    const timer = setTimeout(() => setSpinning(false), MIN_SPINNER_MS);
    return () => clearTimeout(timer);
  }, [spinning]);
  const press = usePress(() => {
    setSpinning(true);
    clickScene();
  }, longPressScene);
  return (
    <button type="button" className={className} {...press}>
      <SceneIconAndName scene={data}>
        <PendingSpinner record={data} also={spinning} />
      </SceneIconAndName>
    </button>
  );
}

/** A narrower button for the home tab, where the column of rooms leaves less space. */
export const HomeSceneBtn = (props: SceneBtnProps) => <SceneBtn {...props} className="scene narrow" />;
