import { startDemo } from "./demo/demo";
import { showcaseHouse } from "./demo/house/showcaseHouse";
import { inCurrentLanguage, setDemoLanguage } from "./demo/language/inLanguage";
import { startHost } from "./host/host";
import { openPrivateFiles } from "./host/privateFiles";
import { keysFolder, pageAccess, readSettings, type Settings } from "./settings";
import { takenPorts } from "./takenPorts";

const isForPhones = process.argv.includes("--lan");

/** Throws an error that lists all ports in use. Usually the app itself is already running. */
async function checkPorts({ port, certificatePort, demo, servers }: Settings): Promise<void> {
  const taken = await takenPorts({ port, ...(isForPhones && { certificatePort }), ...(!servers?.product && demo) });
  if (taken.length === 0) return;
  const hint = `the app may already be running at http://localhost:${port} or at the address on its console`;
  throw new Error(`${hint}. These ports are in use; set others in settings.json: ${taken.join(", ")}`);
}

try {
  const settings = readSettings();
  await checkPorts(settings);
  const access = pageAccess(settings);

  setDemoLanguage(new Intl.DateTimeFormat().resolvedOptions().locale);
  const plan = process.argv.includes("--show") ? showcaseHouse : undefined;
  const folder = keysFolder();
  const demoOptions = () => ({
    socketPassword: settings.socketPassword,
    routerPassword: settings.router?.password,
    files: openPrivateFiles(folder),
  });
  const demo = settings.servers?.product ? undefined : await startDemo(settings.demo, plan, demoOptions());
  demo?.moveIn();
  const { port, certificatePort } = settings;
  const lan = isForPhones ? { folder, certificatePort, log: console.log } : undefined;
  const host = await startHost({ port, page: "dist/page", ...access, folder, lan });

  // With `--lan`, the host has already printed its address with a pairing code.
  if (!lan) console.log(`App: ${host.address}`);
  if (demo) {
    const loginLabel = inCurrentLanguage("账号登录/注册", "Log in with a password");
    console.log(`Demo account: ${demo.account.name} / ${demo.account.password} (tap "${loginLabel}")`);
    console.log(`New devices to add, with their codes: http://127.0.0.1:${demo.ports.shelf}`);
  }
} catch (error) {
  // Usually a wrong setting or a port in use: the message is clearer without a stack trace.
  console.error(`Not started: ${(error as Error).message}`);
  process.exit(1);
}
