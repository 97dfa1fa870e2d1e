import { Component, type ReactNode } from "react";
import { toastShow } from "#app/base/toast";
import { refreshHostCookie } from "#app/platform/http";
import { appText } from "#app/translation/appText";
import { useOnMount } from "../hooks/useOnMount";
import { RetryView } from "./RetryView";

interface ErrorBoundaryProps {
  /** Rendered instead of the children if they fail. */
  standIn: ReactNode;
  children: ReactNode;
}

/** An error boundary: if its children fail, or their code can't be loaded, everything around them keeps working. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override render() {
    return this.state.failed ? this.props.standIn : this.props.children;
  }
}

/**
 * Reloads the app, because browsers don't request code again that failed to load. First checks that the host can be
 * reached: otherwise the reload would replace the app with an error page.
 */
const reload = () =>
  refreshHostCookie().then(
    () => location.reload(),
    () => toastShow(appText("网络开小差了，请检查您的网络")),
  );

export const FailedView = () => <RetryView text={appText("出了点问题，请重试一下吧！")} retry={reload} />;

/** Replaces a bottom sheet that failed: shows a toast and closes the sheet. */
export function FailedSheet({ close }: { close(): void }) {
  useOnMount(() => {
    toastShow(appText("出了点问题，请重试一下吧！"));
    close();
  });
  return null;
}
