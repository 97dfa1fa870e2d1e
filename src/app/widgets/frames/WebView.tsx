import { windowSize } from "#app/platform/phone";

interface WebViewProps {
  url: string;
  title: string;
  /** Called with the URL of each page that opens inside. Browsers only report pages from the app's own origin. */
  onNavigate?(address: string): void;
}

/** A website inside a page, below the title bar. */
export function WebView({ url, title, onNavigate }: WebViewProps) {
  const loaded = (frame: HTMLIFrameElement) => {
    try {
      onNavigate?.(frame.contentWindow!.location.href);
    } catch {
      // A page from another origin: its URL can't be read.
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
