import { windowSize } from "#app/platform/phone";

interface WebViewProps {
  url: string;
  title: string;
  /** Gets the address of every page that opens inside; a browser tells it of pages from the app's own site alone. */
  onNavigate?(address: string): void;
}

/** A web site inside a page, below its title bar. */
export function WebView({ url, title, onNavigate }: WebViewProps) {
  const loaded = (frame: HTMLIFrameElement) => {
    try {
      onNavigate?.(frame.contentWindow!.location.href);
    } catch {
      // Another site: where the user is there is not for us to know.
    }
  };
  return (
    <iframe
      src={url}
      title={title}
      style={{ height: windowSize().height - 60 }}
      onLoad={(event) => loaded(event.currentTarget)}
    />
  );
}
