import { build, install } from "./setup.mjs";

install();
build();
await import("../dist/node/bench.js");
