import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { roomlessScenes, roomScenes } from "#app/pages/home/card/homeLists";
import { appText } from "#app/translation/appText";
import { TitleView } from "#app/widgets/frames/TitleView";
import { useCollapsibleSections } from "#app/widgets/hooks/useCollapsibleSections";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { SectionHead } from "#app/widgets/lists/SectionHead";
import { SceneBtn } from "./SceneBtn";
import { openSceneEditor, tapScene } from "./sceneTaps";
import "./scene.css";

const groupsNow = () =>
  [
    { key: "", name: appText("未分组"), scenes: roomlessScenes() },
    ...Array.from(AppData.roomMap, ([key, room]) => ({ key, name: room.roomName ?? "", scenes: roomScenes(room) })),
  ].filter(({ scenes }) => scenes.length > 0);

/** The page with all scenes of the house, by room. */
export function AllScenePage({ navigator }: PageProps & { purpose?: "ViewAndExecute" }) {
  useModelEvents("scene", "room");
  const { foldOf } = useCollapsibleSections();
  return (
    <div className="settings">
      <TitleView
        title={appText("全部情景模式")}
        navigator={navigator}
        isShowMenu={false}
        isShowRightBtn
        isWordRightBtn={false}
        RightImagePadding={23}
        rightAddButtonAction={() => openSceneEditor(navigator)}
      />
      <div className="rest allscenes">
        {groupsNow().map(({ key, name, scenes }) => {
          const fold = foldOf(key);
          return (
            <section key={key}>
              <SectionHead name={name} {...fold} />
              {fold.isOpen && (
                <div className="scenes">
                  {scenes.map((scene) => (
                    <SceneBtn
                      key={scene.sceneId}
                      data={scene}
                      clickScene={() => tapScene(scene, { navigator, isHomeTab: false })}
                      longPressScene={() => openSceneEditor(navigator, scene)}
                    />
                  ))}
                </div>
              )}
            </section>
          );
        })}
      </div>
    </div>
  );
}
