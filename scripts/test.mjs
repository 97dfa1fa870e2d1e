import { build, install, tool } from "./setup.mjs";

install();
tool("tsc", []);
tool("biome", ["check", "--error-on-warnings"]);
build();
tool("vitest", ["run", ...process.argv.slice(2)]);
