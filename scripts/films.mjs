/* Renders the videos of the demo home's cameras from the images in scripts/films. Run it after changing one. */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { runnerImport } from "vite";

const [WIDTH, HEIGHT, RATE, SECONDS] = [1280, 720, 25, 6];
const FOLDER = "scripts/films";
/** CSS filters by the suffix of the file name. At night, cameras record in black and white. */
const FILTERS = { "": "none", Night: "grayscale(1) brightness(.7)" };

/** Runs in the browser. Draws each frame with the element `moved` swaying, and encodes the frames as H.264. */
async function encodeVideo({ svg, width, height, rate, seconds, filter }) {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext("2d");
  context.filter = filter;
  const bytes = [];
  const encoder = new VideoEncoder({
    output(chunk) {
      const part = new Uint8Array(chunk.byteLength);
      chunk.copyTo(part);
      for (const byte of part) bytes.push(byte);
    },
    error: (error) => console.error(error.message),
  });
  encoder.configure({
    codec: "avc1.42E01F",
    ...{ width, height, framerate: rate, bitrate: 185_000 },
    avc: { format: "annexb" },
  });
  const count = rate * seconds;
  for (let index = 0; index < count; index++) {
    const angle = (index / count) * 2 * Math.PI;
    const offset = `${(9 * Math.sin(angle)).toFixed(2)} ${(3 * Math.sin(3 * angle)).toFixed(2)}`;
    const image = new Image(width, height);
    const moved = svg.replace('id="moved"', `transform="translate(${offset})"`);
    image.src = `data:image/svg+xml,${encodeURIComponent(moved.replace("<svg", `<svg width="${width}" height="${height}"`))}`;
    await image.decode();
    context.drawImage(image, 0, 0, width, height);
    const frame = new VideoFrame(canvas, { timestamp: (index * 1e6) / rate });
    encoder.encode(frame, { keyFrame: index % (2 * rate) === 0 });
    frame.close();
  }
  await encoder.flush();
  return bytes;
}

const { module } = await runnerImport("./test/browser.ts");
const browser = await module.openBrowser();
const page = await browser.newPage();
// `VideoEncoder` exists only in a secure context, such as localhost.
await page.route("**/*", (route) => route.fulfill({ contentType: "text/html", body: "" }));
await page.goto("http://localhost/");
for (const name of readdirSync(FOLDER)) {
  const svg = readFileSync(`${FOLDER}/${name}`, "utf8");
  for (const [ending, filter] of Object.entries(FILTERS)) {
    const bytes = await page.evaluate(encodeVideo, {
      svg,
      width: WIDTH,
      height: HEIGHT,
      rate: RATE,
      seconds: SECONDS,
      filter,
    });
    writeFileSync(`src/demo/streams/${name.replace(".svg", ending)}.h264`, Buffer.from(bytes));
    console.log(name, ending, bytes.length);
  }
}
await browser.close();
