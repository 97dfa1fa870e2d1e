import { useState } from "react";
import { isThreePhaseGateway } from "#app/catalogue/adding/gatewayKinds";
import type { PageProps } from "#app/navigation/screenRegistries";
import { closeAddingPages } from "#app/pages/adding/form/closeAddingPages";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { ListPage } from "#app/widgets/frames/ListPage";
import { useLeaveGuard } from "#app/widgets/hooks/useLeaveGuard";
import { NO_RETRY_DELAYS } from "./retryWithDelays";
import { type BindGatewayBody, useBindGateway } from "./useBindGateway";
import "./addGateway.css";

const STEPS = [
  ["网关接通电源", "01"],
  ["网关联网", "02"],
  ["待网关的SYS灯慢闪时点击界面的添加按键", "03"],
] as const;

/** Guide to bring a gateway online manually, after which it is bound. */
export function AddGatewayPage({ navigator, route, bodyDt }: PageProps & { bodyDt: BindGatewayBody }) {
  const [isReset, setReset] = useState(false);
  const { bind, loadingOverlay } = useBindGateway();
  const guard = useLeaveGuard(isReset ? () => setReset(false) : undefined);
  const pictureOf = (step: string) =>
    `${step !== "01" && isThreePhaseGateway(bodyDt.sn) ? "threePhase_guide" : "gateway_guide"}${step}`;

  const add = () => {
    setReset(false);
    bind(bodyDt, NO_RETRY_DELAYS, () => closeAddingPages(navigator, route, 1));
  };
  return (
    <ListPage title={appText("添加网关")} navigator={navigator} className="gatewaysteps" {...guard}>
      <div className="rest" key={String(isReset)}>
        {isReset ? (
          <section>
            <Picture name={pictureOf("04")} />
            <p>{appText("长按Reset键5秒，重置网关")}</p>
          </section>
        ) : (
          <>
            {STEPS.map(([text, step], at) => (
              <section key={step}>
                <p>
                  {at + 1}
                  {appText("、")}
                  {appText(text)}
                </p>
                <Picture name={pictureOf(step)} />
              </section>
            ))}
            <button type="button" className="help" onClick={() => setReset(true)}>
              {appText("网关SYS灯未进入慢闪状态，怎么办？")}
            </button>
          </>
        )}
      </div>
      <footer>
        <button type="button" className="btn" onClick={add}>
          {appText(isReset ? "我已重置" : "添加")}
        </button>
      </footer>
      {loadingOverlay}
    </ListPage>
  );
}
