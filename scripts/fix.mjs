import { readFileSync, writeFileSync } from "node:fs";
import { tool } from "./setup.mjs";

// Sorts the text table, so that new texts can be added anywhere.
const FILE = "src/app/translation/texts.json";
const table = JSON.parse(readFileSync(FILE, "utf8"));
const rows = Object.keys(table)
  .sort()
  .map((text) => {
    const columns = Object.entries(table[text]).map(
      ([column, translation]) => `"${column}": ${JSON.stringify(translation)}`,
    );
    return `  ${JSON.stringify(text)}: {${columns.join(", ")}}`;
  });
writeFileSync(FILE, `{\n${rows.join(",\n")}\n}\n`);

tool("biome", ["check", "--write"]);
