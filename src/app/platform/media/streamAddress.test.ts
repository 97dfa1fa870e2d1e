import { expect, test } from "vitest";
import { parseStreamAddress } from "./streamAddress";

test("splits an address, and removes the login from the URL", () => {
  expect(parseStreamAddress("rtsp://admin:p%40ss@192.168.1.7:8554/live/1?a=b")).toEqual({
    host: "192.168.1.7",
    port: 8554,
    url: "rtsp://192.168.1.7:8554/live/1?a=b",
    name: "admin",
    password: "p@ss",
  });
  expect(parseStreamAddress("rtsp://10.0.0.9/x")?.port).toBe(554);
  expect(parseStreamAddress("rtsp://admin:p\\ss@192.168.1.7/live")?.password).toBe("p\\ss");
});

test.each([
  "http://192.168.1.7/live",
  "rtsp://9.9.9.9/live",
  "rtsp://192.168.1.7.example.org/live",
  "rtsp://192.168.1.777/live",
  "rtsp://172.32.0.1/live",
  "rtsp://localhost/live",
  "rtsp://192.168.7/live",
  "ftp://192.168.1.7/live",
  "rtsp://a%0d%0aX:b@192.168.1.7/live",
  "rtsp://a:%zz@192.168.1.7/live",
  "192.168.1.7",
  "",
])("%j isn't a stream in the home network", (address) => expect(parseStreamAddress(address)).toBeUndefined());
