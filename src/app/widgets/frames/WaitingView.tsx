/** Shown instead of a list while it is loading: a spinner with a text. */
export const WaitingView = ({ text }: { text: string }) => (
  <div className="none" role="status">
    <i className="turn" />
    <p>{text}</p>
  </div>
);
