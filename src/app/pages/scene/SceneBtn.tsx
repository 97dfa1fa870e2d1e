import { type ReactNode, useEffect, useState } from "react";
import type { SceneRecord } from "../../base/records";
import { Picture } from "../../widgets/controls/Picture";
import { usePress } from "../../widgets/hooks/usePress";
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

/** A scene, four to a row. The ring that turns after a tap says that the tap was felt, not how the run goes. */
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
      <SceneFace scene={data}>{spinning && <i className="wait" />}</SceneFace>
    </button>
  );
}

/** The same for the home tab, where the rooms' column leaves less width. */
export const HomeSceneBtn = (props: SceneBtnProps) => <SceneBtn {...props} className="scene narrow" />;
