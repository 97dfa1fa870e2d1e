import { useState } from "react";
import { channelSetup } from "#app/catalogue/channelSetup";
import { getVirtualImage, LOAD_KINDS, vDeviceIcon } from "#app/catalogue/DataConvertCenter";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { ListPickerModal } from "#app/widgets/dialogs/ListPickerModal";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import { candidatesOf } from "./candidatesOf";
import type { NewVirtualInputs } from "./openNewVirtual";
import type { VirtualConfigRow } from "./VirtualConfigRow";
import "./vdevice.css";

const TITLES = LOAD_KINDS.map(({ label }) => label);
const PICTURES = LOAD_KINDS.map(({ on }) => on);

/** Lists the channels of a master that aren't set up yet. For a switched channel the user can select its load first. */
export function AddNewVirtualPage({
  navigator,
  selectDeviceList,
  callBack,
  maxNumber,
  roomId,
  deviceType,
  candidates: offered,
}: PageProps & NewVirtualInputs) {
  const [candidates, setCandidates] = useState(
    () => offered ?? candidatesOf(deviceType, maxNumber, roomId, selectDeviceList),
  );
  /** The channel whose load is being selected. */
  const [picking, setPicking] = useState<VirtualConfigRow>();

  const choose = (row: VirtualConfigRow) => {
    selectDeviceList.push(row);
    callBack(selectDeviceList);
    navigator.pop();
  };
  const pick = ({ index, title }: { index: number; title: string }) => {
    const named = (row: VirtualConfigRow) => ({ ...row, alias: title + row.channel, vDeviceIcon: index + 1 });
    setCandidates(candidates.map((row) => (row === picking ? named(row) : row)));
    setPicking(undefined);
  };

  return (
    <SettingsPage title={appText("添加关联设备")} navigator={navigator}>
      <div className="rows candidates">
        {candidates.map((row) =>
          channelSetup(deviceType).isSwitch ? (
            <div className="row" key={row.channel}>
              <button
                type="button"
                className="kind"
                aria-label={`${appText("选择设备类型")} ${row.alias}`}
                onClick={() => setPicking(row)}
              >
                <Picture name={vDeviceIcon(row.vDeviceIcon)} look="plain" size={50} />
                <Picture name="common_edit" className="badge" />
              </button>
              <button type="button" className="add" onClick={() => choose(row)}>
                <span className="one">{row.alias}</span>
                <Picture name="common_addvdevice" className="go" />
              </button>
            </div>
          ) : (
            <CommonCell_PTP
              key={row.channel}
              title={row.alias}
              leftImage={getVirtualImage(row.type)}
              leftImageStyle={{ width: 40, height: 40 }}
              rightImage="common_addvdevice"
              clickAction={() => choose(row)}
            />
          ),
        )}
      </div>
      <ListPickerModal
        heading={appText("选择设备类型")}
        titleArray={TITLES}
        imageArray={PICTURES}
        selectedIndex={(picking?.vDeviceIcon ?? 0) - 1}
        show={picking !== undefined}
        dismissModal={() => setPicking(undefined)}
        onClick={pick}
      />
    </SettingsPage>
  );
}
