import { Plate, Wall } from "../../automation/panel/Wall";
import { Picture } from "../../widgets/controls/Picture";
import "./ContactTiles.css";

interface ContactTilesProps {
  /** In the order of their numbers. */
  contacts: readonly { id: number; name: string; isSet: boolean }[];
  open(id: number): void;
}

/** The four contacts of a node. */
export const ContactTiles = ({ contacts, open }: ContactTilesProps) => (
  <Wall>
    <Plate form="contacts">
      {contacts.map(({ id, name, isSet }) => (
        <button type="button" key={id} className="hit" onClick={() => open(id)}>
          <Picture name={isSet ? "power_on" : "power_off"} />
          <span className="one">{name}</span>
        </button>
      ))}
    </Plate>
  </Wall>
);
