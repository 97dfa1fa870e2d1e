import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";

interface DLRelationshipViewProps {
  title: string;
  picture: string;
  isShowChange?: boolean;
  onChangePress(): void;
  onPress(): void;
}

/** The row that shows whether any or all conditions must be met. A tap opens the selection of conditions. */
export const DLRelationshipView = ({
  title,
  picture,
  isShowChange = false,
  onChangePress,
  onPress,
}: DLRelationshipViewProps) => (
  <div className="row item join">
    <Picture name={picture} />
    <button type="button" className="what" onClick={onPress}>
      {title}
    </button>
    {isShowChange && (
      <button type="button" className="pill hit" onClick={onChangePress}>
        {appText("切换")}
      </button>
    )}
    <Picture name="common_click_right" className="go" />
  </div>
);
