import { PanelCarousel } from "#app/automation/panel/PanelCarousel";
import { TouchFace, TouchKey } from "#app/automation/panel/TouchFace";

interface ContactTilesProps {
  /** In the order of their numbers, from 1. */
  contacts: readonly { name: string; isSet: boolean }[];
  open(id: number): void;
}

const PLACES = [1, 2, 3, 4];

/** The four contacts of a node, rendered like the buttons of a panel, because most have a button wired to them. */
export const ContactTiles = ({ contacts, open }: ContactTilesProps) => (
  <PanelCarousel>
    <TouchFace places={PLACES}>
      {(id) => {
        const { name, isSet } = contacts[id - 1]!;
        return <TouchKey picture={isSet ? "power_on" : "power_off"} name={name} tap={() => open(id)} />;
      }}
    </TouchFace>
  </PanelCarousel>
);
