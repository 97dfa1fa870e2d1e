import { useState } from "react";
import { appText } from "#app/translation/appText";
import { blurTextField } from "../inputs/blurTextField";
import { InputRow } from "../inputs/InputRow";
import type { KeyboardType } from "../inputs/Text_Input";
import { Box } from "./PopUpBox";

/** Field labels of each layout. */
const LAYOUTS = {
  onlyOneInput: [""],
  twoHasText: ["A:", "P:"],
  threeHasText: ["SN:", "DK:", "ID:"],
};

interface AlertModalProps {
  dialogVisiable?: boolean;
  /** The title. */
  type?: string;
  inputCounts: keyof typeof LAYOUTS;
  /** Initial text of the first field. */
  message?: string;
  placeholder?: string;
  keyboardType?: KeyboardType;
  /** Called with the texts of the fields, `undefined` for fields without input. */
  dialogCallback(message?: string, message1?: string, message2?: string): void;
  cancelPressed(): void;
}

/** A dialog for short values. The caller checks them and then hides the dialog. */
export function AlertModal(props: AlertModalProps) {
  const { dialogVisiable = false, type = "", inputCounts, message, placeholder, keyboardType } = props;
  const [layout] = useState(inputCounts);
  const [texts, setTexts] = useState([message]);
  const [canceledProps, setCanceledProps] = useState<AlertModalProps>();
  // After the user has canceled, the dialog stays hidden until the caller renders it again.
  if (!dialogVisiable || canceledProps === props) return null;

  const cancel = () => {
    setCanceledProps(props);
    props.cancelPressed();
  };
  const buttons = [
    { text: appText("取消"), action: cancel },
    { text: appText("确定"), action: () => props.dialogCallback(...texts) },
  ];
  return (
    <Box title={type} buttons={buttons} className={layout} dim="faint" onGround={blurTextField}>
      <div className="inputs">
        {LAYOUTS[layout].map((label, index) => (
          <InputRow
            key={index}
            label={label}
            title={type}
            message={texts[index] ?? ""}
            onValueChanged={(text) => setTexts(Object.assign([...texts], { [index]: text }))}
            placeholder={placeholder}
            keyboardType={layout === "onlyOneInput" ? keyboardType : undefined}
            maxLength={6}
          />
        ))}
      </div>
    </Box>
  );
}
