import { useState } from "react";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { Overlay } from "#app/widgets/dialogs/Overlay";
import "./NewbieGuideModal.css";

/**
 * The steps, each with the icon that it points to. `place` contains CSS classes for the position. Tabs also show their
 * `name`.
 */
const STEPS = [
  { tip: "侧拉页面移动到了这里", place: "last tab", picture: "tabbar_mine_unselect", name: "我的" },
  { tip: "设备联动页面移动到了这里", place: "fourth tab", picture: "tabbar_linkage_unselect", name: "联动" },
  { tip: "语音功能移动到了这里，还可以任意拖动", place: "ball", picture: "speech_ball" },
  { tip: "消息中心可以在这里查看", place: "bell", picture: "home_message_alert" },
];

interface NewbieGuideModalProps {
  isShow: boolean;
  dismissGuideModal(): void;
}

/** Guide that shows step by step where features have moved in this version. */
export function NewbieGuideModal({ isShow, dismissGuideModal }: NewbieGuideModalProps) {
  const [step, setStep] = useState(1);
  if (!isShow) return null;
  const { tip, place, picture, name } = STEPS[step - 1]!;
  const showNext = () => (step < STEPS.length ? setStep(step + 1) : dismissGuideModal());
  return (
    <Overlay dim="none">
      <div className={`newbieguide ${place}`}>
        <p>{appText(tip)}</p>
        <button type="button" onClick={showNext}>
          {appText("我知道了")}
        </button>
        <Picture name="guide_arrow" className="arrow" />
        <div className="target">
          <Picture name={picture} />
          {name && <span className="one">{appText(name)}</span>}
        </div>
      </div>
    </Overlay>
  );
}
