import type { DeviceRecord } from "#app/base/records";
import { toastShow } from "#app/base/toast";
import { requireDeviceStateImage } from "#app/catalogue/DataConvertCenter";
import { AppData } from "#app/model/AppData";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { NoneInfoView } from "#app/widgets/frames/NoneInfoView";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { useModelEvents } from "#app/widgets/hooks/useModel";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";

/** First seven characters of the routers' serial numbers. */
const ROUTER_PREFIXES = ["3173301", "3203301"];
const isRouter = ({ sn = "" }: DeviceRecord): boolean => ROUTER_PREFIXES.includes(sn.slice(0, 7));

/** Lists the gateways of the home that are routers. */
export function RouterListPage({ navigator }: PageProps) {
  useModelEvents("device", "deviceState");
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
