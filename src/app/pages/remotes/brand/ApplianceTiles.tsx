import type { Appliance } from "#app/automation/remote/appliances";
import { getVirtualImage } from "#app/catalogue/DataConvertCenter";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import "./remoteBrand.css";

interface ApplianceTilesProps {
  appliances: readonly Appliance[];
  choose(appliance: Appliance): void;
}

/** Lets the user select the kind of appliance for a remote. */
export const ApplianceTiles = ({ appliances, choose }: ApplianceTilesProps) => (
  <div className="appliances">
    {appliances.map((appliance) => (
      <button type="button" key={appliance.type} onClick={() => choose(appliance)}>
        <Picture name={getVirtualImage(appliance.type)} />
        <span className="one">{appText(appliance.alias)}</span>
      </button>
    ))}
  </div>
);
