import { type ReactNode, useEffect, useState } from "react";
import type { SceneRecord } from "#app/base/records";
import { PendingSpinner } from "#app/widgets/controls/PendingSpinner";
import { Picture } from "#app/widgets/controls/Picture";
import { usePress } from "#app/widgets/hooks/usePress";
import { sceneIcon } from "./SceneIcon";

const SPIN = 1500;

/** What the tile of a scene shows; `children` lie around its picture. */
export const SceneFace = ({ scene, children }: { scene: SceneRecord; children?: ReactNode }) => (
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

/** A scene, four to a row. After a tap a ring turns until the run is answered, and long enough to be seen. */
export function SceneBtn({ data, clickScene, longPressScene, className = "scene" }: SceneBtnProps) {
  const [spinning, setSpinning] = useState(false);
  useEffect(() => {
    if (!spinning) return;
    const timer = setTimeout(() => setSpinning(false), SPIN);
    return () => clearTimeout(timer);
  }, [spinning]);
  const press = usePress(() => {
    setSpinning(true);
    clickScene();
  }, longPressScene);
  return (
    <button type="button" className={className} {...press}>
      <SceneFace scene={data}>
        <PendingSpinner record={data} also={spinning} />
      </SceneFace>
    </button>
  );
}

/** The same for the home tab, where the rooms' column leaves less width. */
export const HomeSceneBtn = (props: SceneBtnProps) => <SceneBtn {...props} className="scene narrow" />;
