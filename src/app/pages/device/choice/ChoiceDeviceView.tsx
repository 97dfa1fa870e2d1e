import { useState } from "react";
import type { HomeRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { AppData } from "#app/model/AppData";
import { recordKey } from "#app/model/recordKey";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { ListPage } from "#app/widgets/frames/ListPage";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { useEditorPage } from "#app/widgets/hooks/useEditorPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { useRequest } from "#app/widgets/hooks/useRequest";
import { ChooserList, ROW_HEIGHT } from "#app/widgets/lists/ChooserList";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { DeviceFilterShowView } from "#app/widgets/lists/DeviceFilterShowView";
import { type ChooserSection, sectionsByRoom } from "#app/widgets/lists/sectionsByRoom";
import type { DeviceChoiceInputs } from "./openDeviceChoice";

/** Lets the user select one or several devices of the home. */
export function ChoiceDeviceView({
  navigator,
  offered: offer,
  selected: initial,
  isSingle,
  isPlain,
  texts,
  findError,
  done,
  save,
}: PageProps & DeviceChoiceInputs) {
  const [picked, setPicked] = useState<string[]>();
  const { sendRequest, ...request } = useRequest();
  useModelEvents("device", "vdevice", "room");
  const rooms = [...AppData.roomMap.values()];
  const offered = offer();
  const byKey = new Map(offered.map((record) => [recordKey(record), record]));
  // Deleted devices are omitted: the user couldn't deselect them, and `findError` might reject all others because of
  // them.
  const selected = [...new Set(picked ?? initial.map(recordKey))].flatMap((key) => byKey.get(key) ?? []);

  const choose = (records: HomeRecord[]) => setPicked(records.map(recordKey));
  const tap = (record: HomeRecord) => {
    const others = isSingle ? [] : selected.filter((other) => other !== record);
    if (selected.includes(record)) return choose(isSingle ? [record] : others);
    const error = findError?.(record, others);
    if (error) return toastShow(error);
    choose([...others, record]);
  };
  const finish = () => {
    if (selected.length === 0) return toastShow(texts?.missing ?? appText("请选择设备"));
    const closePage = () => navigator.pop();
    if (save) {
      sendRequest({ title: appText("保存中"), send: (ok, fail) => save(selected, ok, fail), done: closePage });
    } else {
      done?.(selected, picked === undefined);
      closePage();
    }
  };
  const isChanged = picked !== undefined && String(picked) !== String(initial.map(recordKey));
  const { page } = useEditorPage({ navigator, isChanged, save: finish, request });
  const list = (sections: ChooserSection<HomeRecord>[], isAll = true) => (
    <ChooserList
      sections={sections}
      row={(record) => (
        <CommonCell_PTP
          cHeight={ROW_HEIGHT}
          leftImage={record.attachInfo?.iconStateOn}
          leftLook="plain"
          title={record.alias}
          isSelected={selected.includes(record)}
          clickAction={() => tap(record)}
        />
      )}
      none={
        <NoneInfoView
          imageSource="home_none_device"
          info={isAll ? (texts?.none ?? appText("没有可支持设备")) : appText("没有匹配的设备")}
        />
      }
    />
  );
  return (
    <ListPage title={texts?.title ?? appText("选择设备")} actionText={appText("完成")} {...page}>
      {isPlain ? (
        list(offered.length > 0 ? [{ key: "", data: offered }] : [])
      ) : (
        <DeviceFilterShowView roomArray={rooms} deviceArray={offered} isShowDeviceType={false}>
          {(items, isAll) => list(sectionsByRoom(rooms, items), isAll)}
        </DeviceFilterShowView>
      )}
    </ListPage>
  );
}
