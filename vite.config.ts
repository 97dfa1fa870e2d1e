import { readFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { resolve } from "node:path";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";

/** One column of the text table as a module of its own, so that a phone loads only its language. */
const texts: Plugin = {
  name: "texts",
  resolveId: (id) => (id.startsWith("virtual:texts/") ? `\0${id}` : undefined),
  load(id) {
    const [, column] = /^\0virtual:texts\/(\w+)$/.exec(id) ?? [];
    if (!column) return undefined;
    const table: Record<string, Record<string, string>> = JSON.parse(
      readFileSync("src/app/translation/texts.json", "utf8"),
    );
    const rows = Object.entries(table).filter(([, row]) => column in row);
    return `export default ${JSON.stringify(Object.fromEntries(rows.map(([key, row]) => [key, row[column]])))}`;
  },
};

/** Names all code of the page, so that it can be fetched ahead. */
const codeList: Plugin = {
  name: "codeList",
  generateBundle: {
    // Files that hold nothing but a stylesheet are dropped before.
    order: "post",
    handler(_, bundle) {
      const files = Object.keys(bundle).filter((name) => /\.(js|css)$/.test(name));
      this.emitFile({ type: "asset", fileName: "code.json", source: JSON.stringify(files.map((name) => `/${name}`)) });
    },
  },
};

/**
 * What opens together comes in one file, with all that it needs and no file above has: each costs a request, and each
 * step of imports a turn of waiting.
 */
const groups = [
  // The entry awaits all that follows. What both need has to stand apart, or each waits for the other.
  { name: "first", test: /translation\/appText\.ts$|app\/preloadStart\.ts$/ },
  { name: "start", test: /app\/start\.tsx$/ },
  { name: "home", test: /main\/MainPage\.tsx$|home\/HomePageView\.tsx$/ },
  { name: "open", test: /pages\/.*\/open\w+\.ts$/ },
];

export default defineConfig(({ isSsrBuild }) => ({
  plugins: [react(), texts, ...(isSsrBuild ? [] : [codeList])],
  resolve: { alias: { "#app": resolve("src/app") } },
  build: isSsrBuild
    ? {
        target: "node20",
        outDir: "dist/node",
        copyPublicDir: false,
        rollupOptions: { input: { start: "src/start.ts", bench: "bench/bench.ts" } },
      }
    : {
        outDir: "dist/page",
        // The charts' library is larger than most. It is fetched with the first chart, which nobody opens the app with.
        chunkSizeWarningLimit: 600,
        rolldownOptions: { output: { codeSplitting: { groups } } },
      },
  test: {
    reporters: ["default", "./scripts/countReporter.mjs"],
    silent: "passed-only",
    // A container may show more cores than it gets, and journeys that starve time out.
    maxWorkers: Math.min(availableParallelism(), 4),
    projects: [
      // 0: as many workers as the run has. What a project says of them, if only by extending this, beats --maxWorkers.
      {
        extends: true,
        test: { name: "unit", maxWorkers: 0, include: ["src/**/*.test.{ts,tsx}"], testTimeout: 20_000 },
      },
      {
        extends: true,
        test: {
          name: "browser",
          maxWorkers: 0,
          include: ["test/**/*.test.ts"],
          globalSetup: "test/browser.ts",
          // Each file has a home of its own; to load the demo home's code anew for it takes as long as many a journey.
          isolate: false,
          hookTimeout: 60_000,
          testTimeout: 60_000,
          // A machine of all work may hold one up; the last lines name what had to be tried again.
          retry: process.env["CI"] ? 1 : 0,
          // As patient as the pages.
          expect: { poll: { timeout: 20_000 } },
        },
      },
    ],
  },
}));
