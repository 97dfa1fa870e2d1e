import { Component, type ReactNode } from "react";
import { toastShow } from "#app/base/toast";
import { refreshHostCookie } from "#app/platform/http";
import { appText } from "#app/translation/appText";
import { useOnMount } from "../hooks/useOnMount";
import { RetryView } from "./RetryView";

interface GuardedProps {
  /** Stands for what failed. */
  standIn: ReactNode;
  children: ReactNode;
}

/** What fails in here, or whose code can't be loaded, leaves all around it standing. */
export class ErrorBoundary extends Component<GuardedProps, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError() {
    return { failed: true };
  }

  override render() {
    return this.state.failed ? this.props.standIn : this.props.children;
  }
}

/** A browser doesn't ask a second time for code that didn't come, and a page that can't be reached would take the app away. */
const reopen = () =>
  refreshHostCookie().then(
    () => location.reload(),
    () => toastShow(appText("网络开小差了，请检查您的网络")),
  );

export const FailedView = () => <RetryView text={appText("出了点问题，请重试一下吧！")} retry={reopen} />;

/** Stands for a sheet that failed: it says so and closes. */
export function FailedSheet({ close }: { close(): void }) {
  useOnMount(() => {
    toastShow(appText("出了点问题，请重试一下吧！"));
    close();
  });
  return null;
}
