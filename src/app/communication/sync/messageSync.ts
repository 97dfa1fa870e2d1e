import { debug } from "#app/base/debug";
import { emit } from "#app/base/events";
import { isRecord, parseRecord, recordsIn } from "#app/base/parseJson";
import type { DeviceReport, Fields, TopicMessage } from "#app/base/records";
import { isValidReport } from "#app/base/validators";
import { topicOf } from "./broker";
import { notices } from "./notices/notices";
import { syncDeviceState } from "./syncDeviceState";

export const CMD_START_SEARCH_BLE = "searchBleDevice";
export const CMD_SEARCH_BLE_RESULT = "reportSearchResult";

const buffers = new Set<TopicMessage[]>();

/** Whether the code of a reply is an error. Replies without a code aren't errors. */
export const isError = (code: unknown): boolean => code !== undefined && code !== null && Number(code) !== 0;

function addToBuffers(message: TopicMessage): void {
  for (const buffer of buffers) buffer.push(message);
}

/** Handles a notice of the cloud. Returns false if it is invalid. */
function syncNotice(notice: Fields, message: TopicMessage, isReplay: boolean): boolean {
  const definition = notices.get(notice["cmd"]);
  if (!definition) return true;
  if (!definition.needs(notice)) return false;
  if (!definition.isPassing && !isReplay) addToBuffers(message);
  definition.change?.(notice, message);
  definition.cache?.(notice["data"] as never);
  if (definition.event) emit(definition.event, message);
  return true;
}

function syncReport(report: Fields, message: TopicMessage, isReplay: boolean): boolean {
  if (!isValidReport(report)) return false;
  if (!isReplay) addToBuffers(message);
  syncDeviceState(report as DeviceReport);
  emit("deviceState", message);
  return true;
}

function emitFoundSocket(data: unknown): boolean {
  const [found] = isRecord(data) ? recordsIn(data["bleDevices"]) : [];
  if (found) emit("bleSocketGateway", found);
  return Boolean(found);
}

function dispatch(message: TopicMessage, isReplay: boolean): boolean {
  const { topic, data } = message;
  if (!topic || !data) return false;
  if (topic.indexOf("router") > 0) {
    emit("router", message);
    return true;
  }
  const payload = parseRecord(data);
  if (!payload) return false;
  if (isError(payload["errorCode"])) {
    emit("deviceState", message);
    return true;
  }
  if (payload["cmd"] === CMD_SEARCH_BLE_RESULT) return emitFoundSocket(payload["data"]);
  // The app's own command, which the broker sends back.
  if (payload["cmd"] === CMD_START_SEARCH_BLE) return true;
  const sync = topic === topicOf("business", "sync") ? syncNotice : syncReport;
  return sync(payload, message, isReplay);
}

function handle(message: TopicMessage, isReplay: boolean): void {
  try {
    if (!dispatch(message, isReplay)) debug("message dropped", message.topic);
  } catch (error) {
    // An invalid message must not end the connection.
    debug("message failed", message.topic, error);
  }
}

/** Handles every message of the broker or a gateway. */
export function messageSync(message: TopicMessage): void {
  handle(message, false);
}

/**
 * Buffers a copy of the messages that arrive while the model is loaded. `replay` applies them to the new model, `drop`
 * discards them. Call exactly one of the two.
 */
export function bufferMessages(): { replay(): void; drop(): void } {
  const buffer: TopicMessage[] = [];
  buffers.add(buffer);
  return {
    replay() {
      buffers.delete(buffer);
      for (const message of buffer) handle(message, true);
    },
    drop: () => void buffers.delete(buffer),
  };
}
