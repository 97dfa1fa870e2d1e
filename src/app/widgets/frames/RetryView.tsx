import { appText } from "#app/translation/appText";
import { Picture } from "../controls/Picture";
import { RoundTextButton } from "../controls/RoundTextButton";

/** Shown instead of content that couldn't be loaded, with a retry button. */
export const RetryView = ({ text, retry }: { text: string; retry(): void }) => (
  <div className="frosted retry">
    <Picture name="none_network" />
    <p>{text}</p>
    <RoundTextButton title={appText("重试")} onPress={retry} />
  </div>
);
