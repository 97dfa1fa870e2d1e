import { useState } from "react";
import { TF1 } from "#app/base/cameraModels";
import type { CameraInfo } from "#app/communication/requests/CameraRequests";
import type { PageProps } from "#app/navigation/screenRegistries";
import { appText } from "#app/translation/appText";
import { CameraPage, type CameraPageInputs } from "./CameraPage";

const NOTICE =
  "尊敬的用户：从2019年1月10日起乐橙摄像头将执行商业化收费服务，此后Vornakit家庭客户端将不再提供直连查看服务，您可下载使用乐橙客户端，先删除设备，再在乐橙客户端中添加。";

/** Returns the URL of the last snapshot. Those of the TF1 are useless. */
const snapshotOf = ({ deviceModel, channels }: CameraInfo): string =>
  deviceModel === TF1 ? "" : (channels?.[0]?.channelPicUrl ?? "");

export function LechangeLivePage(props: PageProps & CameraPageInputs) {
  const [snapshot, setSnapshot] = useState("");
  const notice = appText(NOTICE);
  return (
    <CameraPage {...props} known={(info) => setSnapshot(snapshotOf(info))} notice={notice}>
      {snapshot && <img src={snapshot} alt="" draggable={false} onError={() => setSnapshot("")} />}
      <span className="notice">
        <span>{notice}</span>
        <span aria-hidden>{notice}</span>
      </span>
    </CameraPage>
  );
}
