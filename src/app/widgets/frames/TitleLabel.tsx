/** The large title of an account screen. */
export function TitleLabel({ title, isWhiteBG = true }: { title: string; isWhiteBG?: boolean }) {
  return <h1 className={isWhiteBG ? "one" : "one over"}>{title}</h1>;
}
