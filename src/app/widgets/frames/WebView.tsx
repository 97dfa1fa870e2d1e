interface WebViewProps {
  url: string;
  title: string;
  height: number;
  /** Gets the address of every page that opens inside; a browser tells it of pages from the app's own site alone. */
  onNavigate?(address: string): void;
}

/** A web site inside a page. */
export function WebView({ url, title, height, onNavigate }: WebViewProps) {
  const loaded = (frame: HTMLIFrameElement) => {
    try {
      onNavigate?.(frame.contentWindow!.location.href);
    } catch {
      // Another site: where the user is there is not for us to know.
    }
  };
  return <iframe src={url} title={title} style={{ height }} onLoad={(event) => loaded(event.currentTarget)} />;
}
