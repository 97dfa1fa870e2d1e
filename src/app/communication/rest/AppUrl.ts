import { hostSettings } from "#app/platform/hostSettings";
import type { ServerSet } from "../../../settings";

const NO_SERVERS: ServerSet = {
  protocol: "https",
  ip: "localhost",
  port: "10443",
  IP: "https://localhost:10443",
  mqtt_host_port: ["localhost", 8643, true, "ssl"],
  account_web_url: "http://localhost",
};

export const IP_CONFIG_PRODUCT: ServerSet = hostSettings.servers?.product ?? NO_SERVERS;
export const IP_CONFIG_DEV: ServerSet = hostSettings.servers?.development ?? NO_SERVERS;
export const IP_CONFIG_TEST: ServerSet = hostSettings.servers?.test ?? NO_SERVERS;

/** Whether the production servers are active. Changed in place. */
export const IS_PRODUCT = { isProduct: true };

/** The active server set, changed in place. */
export const IP_CONFIG: ServerSet = { ...IP_CONFIG_PRODUCT };

export const APP_VERSION = "2.6.0";

/** The help page. */
export const PROBLEMS_SETTING = `${IP_CONFIG_PRODUCT.account_web_url}/technical#problem`;

/** The cloud's result code for a user without an account in the camera cloud. */
export const CAMERA_NOT_REFISTER = "6501";

// Login, tokens and the data load
export const LOGIN = "/noauth/user/credential";
export const REFRESH_TOKEN = "/noauth/user/refreshToken";
export const LOGIN_VERIFY = "/noauth/user/login";
export const LOGIN_VERIFY_CODE = "/noauth/user/registration/v2/verification";
export const LOGIN_VERIFY_CHANGEUSERIBFO = "/noauth/user/registration/v2/activation";
export const MOBILE_INFO = "/authsec/user/appData/upload";
export const INIT_DATA = "/authsec/user/mobile/initial";

// Registration, password and account settings
export const GET_VERIFY_CODE = "/noauth/user/verifyMobile";
export const REGISTER_CHECK = "/noauth/user/registration/verification";
export const REGISTER_USERINFO = "/noauth/user/registration/v2/activation";
export const PASSWORD_VERIFY_CODE = "/noauth/user/sendSms";
export const PASSWORD_RESET = "/authsec/user";
export const CHANGE_PASSWORD = "/authsec/user";
export const GET_VERIFICATIONCODE = "/authsec/user/common/sendsms";
export const CHANGE_CELLPHONENUMBER = "/authsec/user/phonenumber/change";
export const SAVE_USERNAME = "/authsec/user/username/setting";
export const COMMON_USER_CHECK = "/authsec/user/verificationcode";
export const COMMON_USER_BUND = "/authsec/user/binding";
export const GET_USERCONFIG = "/authsec/user/config/list";
export const CHANGE_PUHSOUND = "/authsec/user/config/update";
export const FEEDBACK_LIST = "/noauth/category/list";
export const FEEDBACK = "/noauth/category/feedback/add";

// Push tokens
export const UPDATE_TOKEN = "/authsec/user/escrow/updateToken";
export const DELETE_TOKEN = "/authsec/user/escrow/delete";

// Scenes and linkages
export const START_SCENE = "/authsec/user/smartscene/onclick";
export const ADD_SCENE = "/authsec/user/smartscene/add";
export const UPDATE_SCENE = "/authsec/user/smartscene/update";
export const DELETE_SCENE = "/authsec/user/smartscene/delete";
export const ADD_DEVICELINKAGE = "/authsec/user/smartscene/v2/add";
export const UPDATE_DEVICELINKAGE = "/authsec/user/smartscene/v2/update";
export const UPDATE_DEVICELINK_STATE = "/authsec/user/smartscene/updateState";
export const UPDATE_DEVICELINK_STATE_NEW = "/authsec/user/smartscene/v2/updateState";
export const INTERCOM_SCENARIOSET = "/authsec/user/intercom/smartsceneset";

// Zones and alarms
export const ADD_DEFENCE = "/authsec/user/defence/add";
export const DELETE_DEFENCE = "/authsec/user/defence/delete";
export const UPDATE_DEFENCE = "/authsec/user/defence/update";
export const UPDATE_DEFENCE_STATE = "/authsec/user/defence/updateState";
export const CLEAR_MESSAGE_ALARM = "/authsec/user/defence/alarmclean";

// Panel configuration and locks
export const LOAD_LCD_INFO = "/authsec/user/device/lcd/configurationInit";
export const CONFIGURATION_LCD = "/authsec/user/device/lcd/configuration";
export const CONFIGURATION_TOUCH_CONTROL = "/authsec/user/device/lcd7/configuration";
export const CONFIGURATION_MULTIFUNCTION_PANEL = "/authsec/user/device/common/configuration";
export const SMART_LOCK_FUNCTION = "/authsec/user/device/smartlock/update";

// Devices and gateways
export const GET_DEVICE_INFO = "/authsec/user/device/getdeviceinfo";
export const BIND_GATEWAY = "/authsec/user/device/binding";
export const UNBIND_GATEWAY = "/authsec/user/device/unbinding";
export const ADD_DEVICE = "/authsec/user/device/add";
export const UPDATE_DEVICE = "/authsec/user/device/update";
export const UPDATE_GATEWAY = "/authsec/user/gateway/update";
export const UPDATE_DEVICE_ROOM = "/authsec/user/device/switchroom";
export const DELETE_DEVICE = "/authsec/user/device/delete";
export const GET_DEVICE_PROMOTION = "/authsec/user/promotionlist";
export const GET_DEVICE_BIND_STATUS = "/authsec/user/device/account";
export const REPLACE_DEVICE = "/authsec/user/device/replacement";
export const REPLACE_GATEWAY = "/authsec/user/gateway/replacement";
export const REPLACE_HISTORY = "/authsec/user/device/replacement/history";

// Meters, energy and energy classes
export const ADD_COLLECTOR_METER = "/authsec/user/config/meter/add";
export const DELETE_COLLECTOR_METER = "/authsec/user/config/meter/delete";
export const UPDATE_ELECMETER = "/authsec/user/meter/update";
export const GET_POWERDATA = "/authsec/user/electricity/cal";
export const CONTROL_POWER = "/authsec/user/meter/command";
export const ADD_CLASSS_TYPE = "/authsec/electric/tag/add";
export const GET_CLASSS_TYPE = "/authsec/electric/tag/get";
export const UPDATE_CLASSS_TYPE = "/authsec/electric/tag/update";
export const DELETE_CLASSS_TYPE = "/authsec/electric/tag/delete";

// Virtual devices
export const MANAGE_VIRTUAL_DEVICE = "/authsec/user/vdevice/add";
export const QUERY_VDEVICE_USE_DK = "/authsec/user/vdevice/get";
export const ADD_VRV_VIRTUAL_DEVICE = "/authsec/user/vdevice/vrvconfiguration";
export const DELETE_VRV_VIRTUAL_DEVICE = "/authsec/user/vdevice/delvrvconfiguration";
export const UPDATE_VRV_NAME = "/authsec/user/vdevice/updatevrvname";
export const ADD_VIRTUAL_INFRARED = "/authsec/user/vdevice/add2";
export const DELETE_VIRTUAL_INFRARED = "/authsec/user/vdevice/delete2";
export const UPDATE_VIRTUAL_INFRARED = "/authsec/user/vdevice/update2";
export const DELETE_KEYCODE_VIRTUAL_INFRARED = "/authsec/user/infrared/cmd/delete";
export const GET_VIRTUAL_INFO = "/authsec/user/vdevice/select2";

// Infrared code library and remotes
export const GET_BRAND_LIST = "/authsec/user/infrared/brand";
export const GET_IREXT_LIST = "/authsec/user/infrared/index";
export const INFRARED_MATCH = "/authsec/user/infrared/match/";
export const ADD_REMOTE = "/authsec/user/infrared/remote";
export const DELETE_REMOTE = "/authsec/user/infrared/remote/";
export const RENAME_REMOTE = "/authsec/user/infrared/remote/";
export const GET_LEARN_LIST = "/authsec/user/infrared/control/cmd/";
export const DEVICE_LEARN = "/authsec/user/infrared/study";
export const DEVICE_LEARN_CONTROL = "/authsec/user/infrared/cmd/control";
export const DEVICE_MATCH_CONTROL = "/authsec/user/infrared/control/";
export const DEVICE_BUTTON_INFO = "/authsec/user/infrared/control/cmd/";

// Rooms, house, favorites and sort order
export const ADD_ROOM = "/authsec/user/room/add";
export const UPDATE_ROOM = "/authsec/user/room/update";
export const DELETE_ROOM = "/authsec/user/room/new/delete";
export const SORT_ROOM_SCENCE_DEV = "/authsec/user/updateSequence";
export const GET_ROOM_SCENCE_DEV_ID_LIST = "/authsec/user/common/list";
export const ADD_COMMON_ROOM_SCENCE_DEV = "/authsec/user/common/add";
export const DLE_COMMON_ROOM_SCENEW_DEV = "/authsec/user/common/delete";
export const SORT_ROOM_SCENEW_DEV = "/authsec/user/common/updateRoomSort";
export const UPDATE_HOUSE = "/authsec/user/house/update";

// Alarm and system messages
export const GET_ALARM_LIST = "/authsec/user/alarminfo/getlist/";
export const GET_ALARM_LIST_BY_DK = "/authsec/user/alarminfo/";
export const GET_SYETEMMESSAGE_LIST = "/noauth/user/announcement/getlist";
export const DELETE_ALARMINFO = "/authsec/user/alarminfo/delete";

// Camera cloud accounts
export const CAMERA_ISHASACCOUNT = "/authsec/user/escrow/hasAccount";
export const CAMERA_ACCOUNTREGISTER = "/authsec/user/escrow/accountRegister";
export const CAMERA_ACCOUNTAUTHENTICATE = "/authsec/user/escrow/accountAuthenticate";
export const CAMERA_GETTOKEN = "/authsec/user/escrow/getToken";
export const CAMERA_GETSINGLE_DEVICE_INFO = "/authsec/user/escrow/bindDeviceInfo";

// Weather
export const CITY_LOCATION = "/noauth/weather/cityLocation";
export const CITY_LOCATION_NAME_LIST = "/noauth/weather/location";
export const CITY_WEATHER = "/noauth/weather";
