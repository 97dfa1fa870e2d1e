import { groupBy } from "#app/base/groupBy";
import { recordsIn } from "#app/base/parseJson";
import type { DeviceRecord, Fields } from "#app/base/records";
import { sameId } from "#app/base/sameId";
import { WiFiDeviceTopicKey } from "#app/base/WiFiDeviceTopicKey";
import { upgradeKind } from "#app/catalogue/upgradeKind";
import { publishSocketUpgrade, publishUpgrade } from "#app/communication/command/Mqtt";
import type { FirmwareUpdates } from "#app/communication/requests/DeviceRequests";
import { isOffline } from "#app/model/isOffline";

/** An update that the cloud offers for a device, or for a part of it. */
type PromotionItem = FirmwareUpdates["promotionList"][number]["promotionItemList"][number];

export interface UpgradeDeviceEntry {
  gatewayDeviceKey: string;
  deviceKey: string;
  deviceName: string;
  icon?: string;
  /** The device that a single-wire switch is connected to. */
  masterAid?: string;
  versions: PromotionItem[];
  /** The new versions, as text. */
  newVersions: string;
}

export interface UpgradeSection {
  typeCode: string;
  typeName: string;
  isSingleWire: boolean;
  devices: UpgradeDeviceEntry[];
}

const { WIFIPLUG, GASSEN, SMOKESEN, INFRAREDTRANSPONDER } = WiFiDeviceTopicKey;
/**
 * Topic keys under which each device gets a separate command. Any other key is a gateway's, which upgrades the devices
 * behind it.
 */
const DIRECT_TOPIC_KEYS: readonly string[] = [WIFIPLUG, GASSEN, SMOKESEN, INFRAREDTRANSPONDER];

const modulesOf = ({ versionCollection }: DeviceRecord): Fields[] =>
  recordsIn(versionCollection).filter((module) => Object.keys(module).length > 0);

/** Returns the request for updates, with an entry per device and per part of a device. */
export function updateCheckRequest(records: readonly DeviceRecord[]): Fields {
  const entry = (deviceKey: string, type: unknown, currentVersion: unknown) => ({
    currentVersion,
    deviceKey,
    type,
    deviceTypeId: 0,
    manufacturer: "FFFF",
    promotionType: 1,
  });
  const devicesList = records.flatMap((record) => [
    entry(record.deviceKey, upgradeKind(record.sn).typeCode, record.swVersion),
    ...modulesOf(record).map(({ type, version }) => entry(record.deviceKey, type, version)),
  ]);
  return { devicesList };
}

/** Returns the update for this device if it is needed: once, or once for each of its parts. */
function neededUpdates(record: DeviceRecord, item: PromotionItem): PromotionItem[] {
  const { typeCode, sendsNewVersion } = upgradeKind(record.sn);
  const own = { type: typeCode, version: record.swVersion };
  const isOutdated = ({ type, version }: Fields) => sameId(type, item.deviceType) && version !== item.versionName;
  const outdatedParts = isOutdated(own) ? [own] : modulesOf(record).filter(isOutdated);
  // Copies, because the next part is compared with the original update.
  return outdatedParts.map(({ version }) => ({
    ...item,
    versionName: sendsNewVersion ? item.versionName : version,
  }));
}

/** Returns the devices that can be upgraded now, by type. */
export function upgradeSections(
  records: readonly DeviceRecord[],
  { promotionList }: FirmwareUpdates,
): UpgradeSection[] {
  const offers = groupBy(promotionList, ({ deviceKey }) => String(deviceKey));
  const sections = new Map<string, UpgradeSection>();
  for (const record of records) {
    if (isOffline(record, typeof record.offline === "boolean" ? "offline" : "offlineState")) continue;
    const latestItems = (offers.get(record.deviceKey) ?? []).flatMap((offer) => offer.promotionItemList.slice(0, 1));
    const updates = latestItems.filter((item) => neededUpdates(record, item).length > 0);
    if (updates.length === 0) continue;
    const { typeCode, isSingleWire } = upgradeKind(record.sn);
    const { deviceKey, gatewayDeviceKey, alias: deviceName = "", masterAid, typeName = "", attachInfo } = record;
    const device = {
      gatewayDeviceKey: gatewayDeviceKey || deviceKey,
      deviceKey,
      deviceName,
      icon: attachInfo?.iconOnline,
      masterAid,
      versions: updates.flatMap((item) => neededUpdates(record, item)),
      newVersions: [...new Set(updates.map(({ versionName }) => versionName))].join(" / "),
    };
    const previous = sections.get(typeCode)?.devices ?? [];
    sections.set(typeCode, { typeCode, typeName, isSingleWire, devices: [device, ...previous] });
  }
  return [...sections.values()];
}

/**
 * Returns the devices that an upgrade of the selected ones in a section affects, in reverse order. A device with
 * single-wire switches upgrades all of them, whatever their type.
 */
export function affectedDevices(
  sections: readonly UpgradeSection[],
  section: UpgradeSection,
  chosen: readonly string[],
): UpgradeDeviceEntry[] {
  const own = section.devices.filter(({ deviceKey }) => chosen.includes(deviceKey));
  const master = section.isSingleWire ? own[0]?.masterAid : undefined;
  if (!master) return own.reverse();
  return sections.flatMap(({ devices }) => devices.filter(({ masterAid }) => masterAid === master).reverse());
}

export function sendUpgradeCommands(devices: readonly UpgradeDeviceEntry[]): void {
  for (const [key, group] of groupBy(devices, ({ gatewayDeviceKey }) => gatewayDeviceKey)) {
    const list = group.flatMap(({ deviceKey, versions }) =>
      [...versions].reverse().map(({ deviceType, versionName, promotionId }) => ({
        deviceKey,
        type: deviceType,
        currentVersion: versionName,
        manufacturer: "FFFF",
        promotionId,
      })),
    );
    if (DIRECT_TOPIC_KEYS.includes(key)) publishSocketUpgrade(key, list);
    else publishUpgrade(key, list);
  }
}
