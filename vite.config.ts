import { readdirSync, readFileSync } from "node:fs";
import { availableParallelism } from "node:os";
import { resolve } from "node:path";
import react from "@vitejs/plugin-react";
import type { Plugin } from "vite";
import { defineConfig } from "vitest/config";

/** Provides each language of the text table as a separate module, so that a phone loads only its own. */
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

/** Writes `code.json`, the list of all scripts and stylesheets of the page, so that they can be preloaded. */
const codeList: Plugin = {
  name: "codeList",
  generateBundle: {
    // Must run last: Vite first removes the scripts that contain nothing but the import of a stylesheet.
    order: "post",
    handler(_, bundle) {
      const files = Object.keys(bundle).filter((name) => /\.(js|css)$/.test(name));
      this.emitFile({ type: "asset", fileName: "code.json", source: JSON.stringify(files.map((name) => `/${name}`)) });
    },
  },
};

/** Folders of the libraries that are bundled in the page and its workers. */
const libraries = new Set<string>();

/**
 * Writes `licenses.md`: the licenses of the bundled libraries require that their texts are delivered, too. Vite's option
 * `build.license` omits libraries that only workers use.
 */
const licenses: Plugin = {
  name: "licenses",
  generateBundle(_, bundle) {
    for (const id of Object.values(bundle).flatMap((file) => (file.type === "chunk" ? file.moduleIds : []))) {
      const [folder] = /^.*\/node_modules\/(@[^/]+\/)?[^/]+/.exec(id) ?? [];
      if (folder) libraries.add(folder);
    }
    // The page is bundled last.
    if (this.environment.config.isWorker) return;
    const texts = [...libraries].sort().flatMap((folder) => {
      const files = readdirSync(folder).filter((name) => /^(license|notice)\b/i.test(name));
      return [`# ${folder.split("/node_modules/").at(-1)}`, ...files.map((name) => readFileSync(`${folder}/${name}`))];
    });
    this.emitFile({ type: "asset", fileName: "licenses.md", source: texts.join("\n\n") });
  },
};

/**
 * Bundles modules that load together into one file, with those of their imports that no earlier group has: each file
 * costs a request, and each level of imports another round trip.
 */
const groups = [
  // The entry awaits the other groups. Modules that both need must be separate, or each would wait for the other.
  { name: "first", test: /translation\/appText\.ts$|app\/preloadStart\.ts$/ },
  { name: "start", test: /app\/start\.tsx$/ },
  { name: "home", test: /main\/MainPage\.tsx$|home\/HomePageView\.tsx$/ },
  { name: "open", test: /pages\/.*\/open\w+\.ts$/ },
];

export default defineConfig(({ isSsrBuild }) => ({
  plugins: [react(), texts, ...(isSsrBuild ? [] : [codeList, licenses])],
  worker: { plugins: () => [licenses] },
  resolve: { alias: { "#app": resolve("src/app") } },
  build: isSsrBuild
    ? {
        target: "node20",
        outDir: "dist/node",
        copyPublicDir: false,
        rolldownOptions: { input: { start: "src/start.ts", bench: "bench/bench.ts" } },
      }
    : {
        // The oldest supported browsers: the default rises with new versions of Vite.
        target: ["chrome106", "safari16.4", "firefox114"],
        outDir: "dist/page",
        // The chart library exceeds the default limit. It only loads with the first chart, never when the app starts.
        chunkSizeWarningLimit: 600,
        rolldownOptions: { output: { codeSplitting: { groups } } },
      },
  test: {
    reporters: ["default", "./scripts/countReporter.mjs"],
    silent: "passed-only",
    // A container may report more cores than it can use, and end-to-end tests without enough processor time time out.
    maxWorkers: Math.min(availableParallelism(), 4),
    projects: [
      // 0: use the workers of the whole run. Another value, even an inherited one, would override --maxWorkers.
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
          // Each file starts its own demo home. Isolation would load its code again, which takes as long as a test.
          isolate: false,
          hookTimeout: 60_000,
          testTimeout: 60_000,
          // A busy machine may delay a test too much. The end of the output lists the retried tests.
          retry: process.env["CI"] ? 1 : 0,
          // The same timeout as for the actions on a page.
          expect: { poll: { timeout: 20_000 } },
        },
      },
    ],
  },
}));
