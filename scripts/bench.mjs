/*
 * Installs and builds before the dynamic import runs the built benchmark.
 */
import { build, install } from "./setup.mjs";

install();
build();
import("../dist/node/bench.js");
