/** Stands where a list will be. */
export const WaitingView = ({ text }: { text: string }) => (
  <div className="none" role="status">
    <i className="turn" />
    <p>{text}</p>
  </div>
);
