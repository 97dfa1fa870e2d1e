import { Picture } from "#app/widgets/controls/Picture";

interface ScanDeviceTileProps {
  deviceName?: string;
  deviceImg?: string;
  buttonAction?(): void;
}

export const ScanDeviceTile = ({ deviceName = "", deviceImg, buttonAction }: ScanDeviceTileProps) => (
  <button type="button" onClick={buttonAction}>
    {deviceImg && <Picture name={deviceImg} look="plain" />}
    <span>{deviceName}</span>
  </button>
);
