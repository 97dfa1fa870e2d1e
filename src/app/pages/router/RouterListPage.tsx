import type { DeviceRecord } from "../../base/records";
import { toastShow } from "../../base/toast";
import { requireDeviceStateImage } from "../../catalogue/DataConvertCenter";
import { AppData } from "../../model/AppData";
import type { PageProps } from "../../navigation/registers";
import { appText } from "../../translation/appText";
import { NoneInfoView } from "../../widgets/frames/NoneInfoView";
import { SettingsPage } from "../../widgets/frames/SettingsPage";
import { useModel } from "../../widgets/hooks/useModel";
import { CommonCell_PTP } from "../../widgets/lists/CommonCell_PTP";

/** How the serial numbers of routers begin. */
const ROUTERS = ["3173301", "3203301"];
const isRouter = ({ sn = "" }: DeviceRecord): boolean => ROUTERS.includes(sn.slice(0, 7));

/** The gateways of the home that are routers. */
export function RouterListPage({ navigator }: PageProps) {
  useModel("device", "deviceState");
  const routers = [...AppData.gatewayMap.values()].filter(isRouter);
  return (
    <SettingsPage title={appText("网络设置")} navigator={navigator}>
      {routers.length === 0 && <NoneInfoView imageSource="none_router" info={appText("暂无网络设备")} />}
      <div className="rows">
        {routers.map((router) => {
          const { deviceKey, alias = "", offline } = router;
          return (
            <CommonCell_PTP
              key={deviceKey}
              title={alias}
              titleStyle={{ marginLeft: 12 }}
              isOffLine={Boolean(offline)}
              cHeight={55}
              leftImage={requireDeviceStateImage(router)}
              leftLook={offline ? "offline" : undefined}
              showsState
              rightImage="common_click_right"
              showImageTitleLine
              clickAction={() =>
                offline
                  ? toastShow(appText("网关不在线"))
                  : navigator.push({ name: alias, component: "RouterSetPage", params: { data: router } })
              }
            />
          );
        })}
      </div>
    </SettingsPage>
  );
}
