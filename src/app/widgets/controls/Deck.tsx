import { appText } from "../../translation/appText";
import { Picture } from "./Picture";
import "./Deck.css";

export interface DeckKey {
  title: string;
  picture: string;
  look?: string;
  press(): void;
}

/** Large keys under a picture. */
export const Deck = ({ keys }: { keys: DeckKey[] }) => (
  <div className="deck">
    {keys.map(({ title, picture, look, press }) => (
      <button type="button" key={title} className={look} onClick={press}>
        <Picture name={picture} />
        {appText(title)}
      </button>
    ))}
  </div>
);
