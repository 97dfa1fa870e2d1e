import wasmUrl from "sql.js/dist/sql-wasm-browser.wasm?url";
import { runTransaction, type Statement, setSqlConfig } from "./sqliteFile";

setSqlConfig({ locateFile: () => wasmUrl });

addEventListener("message", ({ data }: MessageEvent<Statement[]>) => {
  runTransaction(data).then(
    (rows) => postMessage(rows),
    (error) => {
      // The message may contain names of columns, but never values.
      console.debug("cache:", String(error));
      postMessage(String(error));
    },
  );
});
