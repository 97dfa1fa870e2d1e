import { afterAll, beforeAll } from "vitest";
import { TestHome } from "./home";

/** Creates a demo home for the tests in a file, and closes it after them. */
export function testHome(...options: Parameters<TestHome["start"]>): TestHome {
  const home = new TestHome();
  beforeAll(() => home.start(...options));
  afterAll(() => home.close());
  return home;
}
