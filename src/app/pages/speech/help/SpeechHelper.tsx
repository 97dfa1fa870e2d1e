import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import "./speechHelp.css";

const ANSWERS = {
  "如何使用语音控制？":
    "你可以说情景模式名字、执行+情景模式名字、布防/撤防+安防联动名字、打开(开、开启)/关闭(关)+设备名字。",
  "哪些设备支持语音控制？":
    "目前支持语音控制的设备有：开关控制模块、调光控制模块、调色控制模块、窗帘控制模块、地暖集中控制器、联网温控器、兰舍新风控制器、风机盘管、大门、4路开关执行器、触摸开关、红外转发器、多联机空调、单火线设备，电地暖温控面板、中洁新风控制器等，其他设备暂不支持。",
  "语音控制只能控制设备的开关吗？": "目前语音控制只能控制设备的开关，暂不支持亮度、颜色的调节。",
};

/** Help page for voice control. */
export const SpeechHelper = ({ navigator }: PageProps) => (
  <SettingsPage title={appText("常见问题")} navigator={navigator} className="speechhelp">
    {Object.entries(ANSWERS).map(([question, answer]) => (
      <section key={question}>
        <h2>{appText(question)}</h2>
        <p>{appText(answer)}</p>
      </section>
    ))}
  </SettingsPage>
);
