import { spawnSync } from "node:child_process";
import { cpSync, mkdtempSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { expect, test } from "vitest";

test("the start script reports missing dependencies, even if npm exits with 0", () => {
  const cwd = mkdtempSync(join(tmpdir(), "start-"));
  for (const name of ["package-lock.json", "scripts/start.mjs", "scripts/setup.mjs"]) cpSync(name, join(cwd, name));
  writeFileSync(join(cwd, "npm"), '#!/bin/sh\necho "$@" >> calls\n', { mode: 0o755 });
  const env = { ...process.env, PATH: `${cwd}:${process.env["PATH"]}` };
  const { status, stderr } = spawnSync(process.execPath, ["scripts/start.mjs"], { cwd, env, encoding: "utf8" });
  expect([status, stderr]).toEqual([1, "Not started: the dependencies could not be installed.\n"]);
  expect(readFileSync(join(cwd, "calls"), "utf8")).toContain("ci --include=dev --include=optional");
});
