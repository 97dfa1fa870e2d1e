import { useEffect, useState } from "react";
import { debug } from "#app/base/debug";
import { APP_VERSION, IP_CONFIG_PRODUCT } from "#app/communication/rest/AppUrl";
import type { PageProps } from "#app/navigation/screenRegistries";
import { drawQrCode } from "#app/platform/drawQrCode";
import { isAndroid } from "#app/platform/phone";
import { UpgradeModule } from "#app/platform/UpgradeModule";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { SettingsPage } from "#app/widgets/frames/SettingsPage";
import { CommonCell_PTP } from "#app/widgets/lists/CommonCell_PTP";
import "./about.css";

function QrCode({ text, caption }: { text: string; caption: string }) {
  const [url, setUrl] = useState<string>();
  useEffect(() => {
    drawQrCode(text).then(setUrl, debug);
  }, [text]);
  return (
    <figure>
      {url ? <img src={url} alt={text} /> : <i />}
      <figcaption>{caption}</figcaption>
    </figure>
  );
}

/** The app's version and the vendor's contact data. */
export function AboutApp({ navigator }: PageProps) {
  const { hotline, address, email, site, wechat } = IP_CONFIG_PRODUCT.contacts ?? {};
  const lines = [
    hotline && `${appText("总机：")}  ${hotline}`,
    address && `${appText("公司地址：")} ${address}`,
    email && `Email：  ${email}`,
  ];
  return (
    <SettingsPage title={appText("关于APP")} navigator={navigator} className="about">
      <header>
        <Picture name="tabbar_sence_select" />
        <p>{` ${APP_VERSION}`}</p>
      </header>
      <div className="rows">
        {isAndroid && (
          <CommonCell_PTP
            title={appText("版本更新")}
            rightImage="common_click_right"
            clickAction={UpgradeModule.checkUprade}
          />
        )}
        {lines.map(
          (line) =>
            line && (
              <p className="row" key={line}>
                {line}
              </p>
            ),
        )}
      </div>
      <div className="codes">
        {site && <QrCode text={site} caption={appText("智能家居官网")} />}
        {wechat && <QrCode text={wechat} caption={appText("微信平台")} />}
      </div>
    </SettingsPage>
  );
}
