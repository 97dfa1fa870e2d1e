/** Ends a test run with the line "N passed, N failed", after the tests that were retried or skipped for a reason. */
export default class CountReporter {
  onTestRunEnd(modules, errors) {
    let passed = 0;
    let failed = errors.length;
    const lines = [];
    for (const module of modules) {
      failed += module.errors().length;
      for (const test of module.children.allTests()) {
        const { state, note } = test.result();
        if (state === "passed") passed++;
        if (state === "failed") failed++;
        if (test.diagnostic()?.flaky) lines.push(`Passed only when tried again: ${test.name}`);
        if (state === "skipped" && note) lines.push(`Skipped, as ${note}: ${test.name}`);
      }
    }
    lines.push(`${passed} passed, ${failed} failed`);
    process.on("exit", () => console.log(lines.join("\n")));
  }
}
