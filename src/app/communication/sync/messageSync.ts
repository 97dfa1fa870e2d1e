import { debug } from "#app/base/debug";
import { emit } from "#app/base/events";
import { isRecord, parseRecord, recordsIn } from "#app/base/parseJson";
import type { DeviceReport, Fields, TopicMessage } from "#app/base/records";
import { isReport } from "#app/base/validators";
import { topicOf } from "./broker";
import { notices } from "./notices/notices";
import { syncDeviceState } from "./syncDeviceState";

export const CMD_START_SEARCH_BLE = "searchBleDevice";
export const CMD_SEARCH_BLE_RESULT = "reportSearchResult";

const keepers = new Set<TopicMessage[]>();

/** Whether an answer's code, if it has one, means a failure. */
export const isError = (code: unknown): boolean => code !== undefined && code !== null && Number(code) !== 0;

function keep(message: TopicMessage): void {
  for (const kept of keepers) kept.push(message);
}

/** Carries out a business notice; false when it isn't what it should be. */
function syncNotice(notice: Fields, message: TopicMessage, isReplay: boolean): boolean {
  const row = notices.get(notice["cmd"]);
  if (!row) return true;
  if (!row.needs(notice)) return false;
  if (!row.isPassing && !isReplay) keep(message);
  row.change?.(notice, message);
  row.cache?.(notice["data"] as never);
  if (row.event) emit(row.event, message);
  return true;
}

function syncReport(report: Fields, message: TopicMessage, isReplay: boolean): boolean {
  if (!isReport(report)) return false;
  if (!isReplay) keep(message);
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
  // The echo of our own command.
  if (payload["cmd"] === CMD_START_SEARCH_BLE) return true;
  const sync = topic === topicOf("business", "sync") ? syncNotice : syncReport;
  return sync(payload, message, isReplay);
}

function handle(message: TopicMessage, isReplay: boolean): void {
  try {
    if (!dispatch(message, isReplay)) debug("message dropped", message.topic);
  } catch (error) {
    // One faulty message must not take the connection with it.
    debug("message failed", message.topic, error);
  }
}

/** The one entry for everything that arrives from the broker or a gateway. */
export function messageSync(message: TopicMessage): void {
  handle(message, false);
}

/**
 * Keeps a copy of what arrives while the model is being loaded; `replay` merges it again into the fresh model.
 * Exactly one of the two ends the keeping.
 */
export function bufferMessages(): { replay(): void; drop(): void } {
  const kept: TopicMessage[] = [];
  keepers.add(kept);
  return {
    replay() {
      keepers.delete(kept);
      for (const message of kept) handle(message, true);
    },
    drop: () => void keepers.delete(kept),
  };
}
