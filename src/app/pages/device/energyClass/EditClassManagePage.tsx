import { useState } from "react";
import { toastShow } from "#app/base/toast";
import { addClassInfo, deleteClassInfo, updateClassInfo } from "#app/communication/requests/DeviceRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText, textInContext } from "#app/translation/appText";
import { RoundTextButton } from "#app/widgets/controls/RoundTextButton";
import { FormPage } from "#app/widgets/frames/FormPage";
import { type PageRequest, useRequest } from "#app/widgets/hooks/useRequest";
import { judgeTextInputLength } from "#app/widgets/inputs/judgeTextInputLength";
import { nameLimits } from "#app/widgets/inputs/nameLimits";
import { TextInputBottomLine } from "#app/widgets/inputs/TextInputBottomLine";
import type { ClassEditorInputs } from "./openClassEditor";

/** Adds, renames or deletes an energy class. */
export function EditClassManagePage({ navigator, chooseInfo, editBlock }: PageProps & ClassEditorInputs) {
  const [name, setName] = useState(chooseInfo);
  const { sendRequest, isBusy } = useRequest();

  const change = (send: PageRequest["send"], okToast: string, failToast: string) =>
    sendRequest({
      send(ok, fail) {
        // The list below must be loaded again, even if this page was closed in the meantime, or if only the reply was
        // lost.
        send(
          (reply) => {
            editBlock();
            ok(reply);
          },
          (failure) => {
            editBlock();
            fail(failure);
          },
        );
      },
      okToast: appText(okToast),
      failToast: appText(failToast),
      done: () => navigator.pop(),
    });
  const finish = () => {
    if (!name.trim()) return toastShow(appText("请输入名称"));
    if (judgeTextInputLength(appText("分项名称"), name, nameLimits[chooseInfo ? "energyClass" : "newEnergyClass"]))
      return;
    if (chooseInfo)
      change((ok, fail) => updateClassInfo({ oldTag: chooseInfo, newTag: name }, ok, fail), "修改成功", "修改失败");
    else change((ok, fail) => addClassInfo({ tagList: [name] }, ok, fail), "添加成功", "添加失败");
  };
  const remove = () => change((ok, fail) => deleteClassInfo({ tagList: [chooseInfo] }, ok, fail), "已删除", "删除失败");

  return (
    <FormPage
      title={textInContext("energy", "设置")}
      navigator={navigator}
      submitText={appText("完成")}
      busy={isBusy ? appText("请稍后") : undefined}
      onSubmit={finish}
    >
      <div className="form">
        <TextInputBottomLine
          title={appText("名称：")}
          placeholder={appText("请输入分项名称")}
          message={name}
          onChangeText={setName}
        />
      </div>
      {chooseInfo && (
        <RoundTextButton title={appText("删除")} onPress={remove} customStyle={{ background: "var(--danger)" }} />
      )}
    </FormPage>
  );
}
