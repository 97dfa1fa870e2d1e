import { useContext, useEffect, useRef, useState } from "react";
import { parseRecord } from "#app/base/parseJson";
import { CoveredContext } from "#app/navigation/CoveredContext";
import type { PageProps } from "#app/navigation/screenRegistries";
import { recognizeText, startRecognize, stopRecognize } from "#app/platform/KRVSpeechUtil";
import { appText } from "#app/translation/appText";
import { Picture } from "#app/widgets/controls/Picture";
import { DarkBackground } from "#app/widgets/frames/DarkBackground";
import { useAppEvent } from "#app/widgets/hooks/useAppEvent";
import { useOnMount } from "#app/widgets/hooks/useOnMount";
import { onFormSubmit } from "#app/widgets/inputs/onFormSubmit";
import { executeIntent } from "./executeIntent";
import { KRVWave } from "./KRVWave";
import type { Reply, ReplyCallback } from "./reply";
import { speechErrorCodeMessage, unkonwText } from "./SpeechTextTool";
import { setWords } from "./SpeechUtil";
import "./speech.css";

const ERRORS: Record<string, string> = {
  refused: "语音控制需要获得此权限",
  missing: "没有可用的麦克风",
  unsupported: "此浏览器不能识别语音，请输入文字",
};

/**
 * Ignore errors this soon (ms) after the page has opened: it starts listening automatically, so the user hasn't said
 * anything yet.
 */
const IGNORE_ERRORS_MS = 1000;

/** Examples of commands. `isLong` adds one that isn't shown at first. */
const Help = ({ isLong = false }) => (
  <>
    <h1>{appText("您可以这样控制我：")}</h1>
    <ul>
      <li>{appText("有哪些设备")}</li>
      <li>{appText("有哪些情景模式")}</li>
      <li>{appText("有哪些安防联动")}</li>
      <li>{appText("我想打开")}...</li>
      {isLong && <li>{appText("布防")}...</li>}
      <li>{appText("情景模式直接说名字就可以执行哦")}</li>
    </ul>
  </>
);

const Found = ({ rows }: { rows: NonNullable<Reply["found"]> }) => (
  <div className="found">
    {rows.map(({ text, tap }, index) =>
      tap ? (
        <button type="button" className="row" key={index} onClick={tap}>
          {text}
        </button>
      ) : (
        <div className="row" key={index}>
          {text}
        </div>
      ),
    )}
  </div>
);

/** Page to control the house by voice or by text. */
export function SpeechControlPage({ navigator }: PageProps) {
  const [shownSentence, setShownSentence] = useState<string>();
  const [{ answer, found = [], isPuzzled }, setReply] = useState<Partial<Reply>>({});
  /** Why the phone can't listen. */
  const [error, setError] = useState<string>();
  const [isListening, setListening] = useState(false);
  const [isLive, setLive] = useState(false);
  const [typed, setTyped] = useState("");
  const openedAt = useRef(Date.now());
  const sentenceCount = useRef(0);

  /** Shows a sentence. Returns a callback that shows replies to it, as long as no other sentence is on screen. */
  const show = (sentence?: string): ReplyCallback => {
    const sentenceNumber = ++sentenceCount.current;
    setShownSentence(sentence);
    setReply({});
    setError(undefined);
    return (reply) => {
      if (sentenceNumber === sentenceCount.current) setReply((previous) => ({ ...previous, ...reply }));
    };
  };
  const startTalking = () => {
    show();
    setListening(true);
    setLive(false);
    startRecognize();
  };
  useAppEvent("onBeginOfSpeech", () => {
    setListening(true);
    setLive(true);
  });
  useAppEvent("onEndOfSpeech", () => setListening(false));
  useAppEvent("onError", ({ errorMessage }) => {
    setListening(false);
    const reason = ERRORS[errorMessage];
    if (reason) setError(appText(reason));
    else if (Date.now() - openedAt.current >= IGNORE_ERRORS_MS) setShownSentence(speechErrorCodeMessage(errorMessage));
  });
  useAppEvent("onResult", (payload) => {
    const intent = parseRecord(payload.replace("\0", ""))?.["intent"];
    executeIntent(intent ?? {}, show(intent?.text || unkonwText));
  });
  // Must be below the `useAppEvent` calls: starts listening after their event listeners were added.
  useOnMount(() => {
    setWords();
    startTalking();
    return stopRecognize;
  });
  const covered = useContext(CoveredContext);
  // Speech on another page, for example during a door call, isn't meant as a command.
  useEffect(() => {
    if (covered) stopRecognize();
  }, [covered]);

  const send = () => {
    if (!typed.trim()) return;
    setTyped("");
    recognizeText(typed.trim());
  };
  const showHelp = () => navigator.push({ name: "SpeechHelper", component: "SpeechHelper" });
  const placeholder = appText("请输入信息");
  return (
    <DarkBackground className="speech">
      <div className="talk" aria-live="polite">
        {shownSentence === undefined ? (
          <Help />
        ) : (
          <>
            <p className="me">{shownSentence}</p>
            {answer !== undefined && <p>{answer}</p>}
            {found.length > 0 && <Found rows={found} />}
            {isPuzzled && <Help isLong />}
          </>
        )}
        {error !== undefined && <p>{error}</p>}
      </div>
      <form onSubmit={onFormSubmit(send)}>
        <input
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
          placeholder={placeholder}
          aria-label={placeholder}
          enterKeyHint="send"
          autoComplete="off"
          maxLength={200}
        />
      </form>
      <div className="hearing">
        <button type="button" aria-label={appText("常见问题")} onClick={showHelp}>
          <Picture name="speech_help" />
        </button>
        {isListening ? (
          <KRVWave isLive={isLive} />
        ) : (
          <button type="button" className="mic" aria-label={appText("对讲")} onClick={startTalking}>
            <Picture name="live_talk" />
          </button>
        )}
        <button type="button" aria-label={appText("返回")} onClick={() => navigator.pop()}>
          <Picture name="common_close" />
        </button>
      </div>
    </DarkBackground>
  );
}
