/** The cloud's result codes, as far as its requests end with them. */
export const WRONG_LOGIN = "2501";
export const EMAIL_TAKEN = "2518";
export const PHONE_TAKEN = "2521";
export const NAME_TAKEN = "2530";
export const NO_ACCOUNT = "2535";
export const WRONG_OLD_PASSWORD = "2551";
export const BAD_TOKEN = "2601";
export const BAD_REFRESH_TOKEN = "2608";
export const BAD_REQUEST = "4000";
export const NO_SUCH_ROOM = "6010";
export const ROOM_STAYS = "6012";
export const GATEWAY_FAILED = "6045";
export const CONTROL_FAILED = "6301";
export const NO_SUCH_SCENE = "7001";
export const WRONG_CODE = "8701";
export const REPLACEMENT_FAILED = "9600";
export const NO_SUCH_DEVICE = "60037";
