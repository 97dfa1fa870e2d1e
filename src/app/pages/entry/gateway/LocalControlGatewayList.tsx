import { useState } from "react";
import { type DiscoveryReply, gatewayKeyOf } from "#app/communication/command/gatewayConnection";
import type { PageProps } from "#app/navigation/screenRegistries";
import { openLogin } from "#app/pages/entry/login/openLogin";
import { appText } from "#app/translation/appText";
import { LoginButton } from "#app/widgets/controls/LoginButton";
import { Picture } from "#app/widgets/controls/Picture";
import { SelectionMark } from "#app/widgets/controls/SelectionMark";
import { AccountFrame } from "#app/widgets/frames/AccountFrame";
import { useGatewayLogin } from "./useGatewayLogin";
import { useGatewaySearch } from "./useGatewaySearch";
import "./gatewayLogin.css";

/** Login without the cloud, to a gateway in the home's network. */
export function LocalControlGatewayList({ navigator, route }: PageProps) {
  const { localGatewayList, state, search } = useGatewaySearch();
  const { busy, loginAction } = useGatewayLogin(navigator);
  const [selected, setSelected] = useState<DiscoveryReply>();
  // A single gateway is selected automatically.
  const selectGateway = selected ?? (localGatewayList.length === 1 ? localGatewayList[0] : undefined);

  const back = () => {
    if (route["isQuit"]) openLogin(navigator, { isQuit: true });
    else navigator.pop();
  };
  return (
    <AccountFrame
      title={appText("网关登录")}
      busyText={busy || state === "searching" ? appText("加载中") : undefined}
      onSubmit={() => loginAction(selectGateway)}
    >
      <button type="button" className="field over" onClick={search}>
        <span className="one">{appText("搜索网关")}</span>
        <Picture name={localGatewayList.length > 0 ? "common_down" : "common_click_right"} size={24} />
      </button>
      <div className="foundgateways">
        {state === "none" ? (
          <p>
            {appText("没有搜索到网关,")}
            <button type="button" className="hit" onClick={search}>
              {appText("点击继续")}
            </button>
          </p>
        ) : (
          localGatewayList.map((reply) => {
            const key = gatewayKeyOf(reply)!;
            const isSelected = selectGateway !== undefined && gatewayKeyOf(selectGateway) === key;
            return (
              <button type="button" key={key} aria-pressed={isSelected} onClick={() => setSelected(reply)}>
                <span className="one">{key}</span>
                <SelectionMark isSelected={isSelected} />
              </button>
            );
          })
        )}
      </div>
      <LoginButton />
      <p className="links">
        <button type="button" className="hit" onClick={back}>
          {appText("账户登录")}
        </button>
      </p>
    </AccountFrame>
  );
}
