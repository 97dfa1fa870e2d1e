const WCU = { id: 0, title: "WCU" };
const HONG = { id: 4, title: "中弘" };

/** Manufacturers of the air conditioners that a common VRV controller supports. */
export const AirConfigGatewayData = {
  selectGatewayList_2: [WCU, HONG],
  selectGatewayList_5: [WCU, { id: 1, title: "海尔" }, { id: 2, title: "海信" }, { id: 3, title: "大金" }, HONG],
};
