import type { ComponentProps, ReactNode } from "react";
import { appText } from "#app/translation/appText";
import { Readout } from "#app/widgets/controls/Readout";
import { RoundKey } from "#app/widgets/controls/RoundKey";
import "./StateRemote.css";
import "./remotePage.css";

/** The remote of an appliance that gets its whole state with every button press. Shows this state above the buttons. */
export const StateRemote = ({ children, ...state }: ComponentProps<typeof Readout> & { children: ReactNode }) => (
  <div className={state.isOn ? "remote" : "remote off"}>
    <Readout {...state} />
    {children}
  </div>
);

/** The on/off button, as wide as two others. While the appliance is off, this is the only active one. */
export const PowerKey = ({ isOn, ...press }: ComponentProps<"button"> & { isOn: boolean }) => (
  <RoundKey
    label={appText("开关")}
    isBare
    picture="icon_switch"
    className={isOn ? "power lit" : "power"}
    aria-pressed={isOn}
    {...press}
  />
);
