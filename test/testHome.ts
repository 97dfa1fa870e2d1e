import { afterAll, beforeAll } from "vitest";
import { TestHome } from "./home";

/** Every file of journeys begins with a home of its own, which is open while they run. */
export function testHome(...options: Parameters<TestHome["start"]>): TestHome {
  const home = new TestHome();
  beforeAll(() => home.start(...options));
  afterAll(() => home.close());
  return home;
}
