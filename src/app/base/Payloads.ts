import type { DeviceRecord, Fields, HouseRecord, Id, MeterRecord, TopicMessage } from "./records";

/** A music host's notice about one of its rooms. */
interface MusicNotice {
  sendId: Id;
  arg: Fields;
}

/**
 * All events of the app, with the types of their payloads. Names in `EmittertType` that are missing here aren't used.
 */
export interface Payloads {
  defence: TopicMessage | undefined;
  scene: TopicMessage | undefined;
  room: TopicMessage | undefined;
  intercom: TopicMessage | string;
  device: TopicMessage;
  vdevice: TopicMessage;
  deviceState: TopicMessage | { data: string };
  deviceAdd: DeviceRecord | MeterRecord;
  vdeviceChange: undefined;
  houseInfoUpdate: HouseRecord;
  homeAge: undefined;
  /** Text of a dialog that the user must close. */
  messageDialog: string;

  mqttConnectionChanged: boolean;
  localControlTCPClose: string;
  noAnswer: undefined;
  wifi_state_change: "enable" | "disable" | "keepAlive";
  startGetAlarmList: true;
  startGetPosition: boolean;
  initDataFailed: undefined;
  databaseLoginSuccess: undefined;
  loginEnded: undefined;

  androidPush: string;
  onPressNotification: undefined;
  receiveMessage: undefined;
  browseMessage: undefined;
  clearMessage: undefined;
  cameraMotion: undefined;

  /** `changeBackgroundImage`, `deletePersonBackgroundImage`: the index of the built-in wallpaper, as stored. */
  changeBackgroundImage: unknown;
  deletePersonBackgroundImage: unknown;
  changeLanguage: Id;
  changePhoneNum: string;
  speechballDragStart: undefined;
  speechballDragEnd: undefined;

  router: TopicMessage;
  bleSocketGateway: Fields;
  replace: { mType: string; mDeviceKey: Id; isLcd?: boolean };
  deviceGatewayReplace: Fields;
  deviceConfig: undefined;
  commonVrvConfig: undefined;
  screenConfigComplete: "SaveButtonSuccess";
  refreshEditView: readonly Fields[];

  HOST_IP_DID_RECEIVE_NOTIFICATION: { arg: Fields };
  PLAYING_MEDIA_CHANGE_NOTIICATION: MusicNotice;
  PLAY_STATE_CHANGE_NOTIICATION: MusicNotice;
  PLAY_TIME_CHANGE_NOTIFICATION: MusicNotice;
  PLAY_MODE_CHANGE_NOTIICATION: MusicNotice;
  VOLUME_CHANGE_NOTIICATION: MusicNotice;
  GET_BACKGROUND_MUSIC_HOSTINFO: undefined;
  BACKGROUND_MUSIC_PLAYING: "";
  musicHostFault: undefined;

  intercom_native_command: string | Uint8Array;
  SelectedIndex: -1;
  doorUnlocked: boolean | "unanswered";
  onBeginOfSpeech: undefined;
  onEndOfSpeech: undefined;
  onError: { errorMessage: string | number };
  onResult: string;
}
