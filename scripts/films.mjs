/* Renders the videos of the demo home's cameras from the images in scripts/films. Run it after changing one. */
import { readdirSync, readFileSync, writeFileSync } from "node:fs";
import { runnerImport } from "vite";

const [WIDTH, HEIGHT, RATE, SECONDS] = [1280, 720, 25, 6];
const FOLDER = "scripts/films";
/** CSS filters by the suffix of the file name. At night, cameras record in black and white. */
const LIGHTS = { "": "none", Night: "grayscale(1) brightness(.7)" };

/** Runs in the browser. Draws each frame with the element `moved` swaying, and encodes the frames as H.264. */
async function film({ svg, width, height, rate, seconds, filter }) {
  const canvas = new OffscreenCanvas(width, height);
  const pen = canvas.getContext("2d");
  pen.filter = filter;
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
  for (let at = 0; at < count; at++) {
    const turn = (at / count) * 2 * Math.PI;
    const place = `${(9 * Math.sin(turn)).toFixed(2)} ${(3 * Math.sin(3 * turn)).toFixed(2)}`;
    const image = new Image(width, height);
    const moved = svg.replace('id="moved"', `transform="translate(${place})"`);
    image.src = `data:image/svg+xml,${encodeURIComponent(moved.replace("<svg", `<svg width="${width}" height="${height}"`))}`;
    await image.decode();
    pen.drawImage(image, 0, 0, width, height);
    const frame = new VideoFrame(canvas, { timestamp: (at * 1e6) / rate });
    encoder.encode(frame, { keyFrame: at % (2 * rate) === 0 });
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
  for (const [ending, filter] of Object.entries(LIGHTS)) {
    const bytes = await page.evaluate(film, {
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
