import { startDemo } from "./demo/demo";
import { showHouse } from "./demo/house/showHouse";
import { speak } from "./demo/inLanguage";
import { startHost } from "./host/host";
import { keptFiles } from "./host/keptFiles";
import { keysFolder, pageAccess, readSettings } from "./settings";

try {
  const settings = readSettings();
  const access = pageAccess(settings);

  speak(new Intl.DateTimeFormat().resolvedOptions().locale);
  const plan = process.argv.includes("--show") ? showHouse : undefined;
  const folder = keysFolder();
  const own = () => ({
    socketPassword: settings.socketPassword,
    routerPassword: settings.router?.password,
    files: keptFiles(folder),
  });
  const demo = settings.servers?.product ? undefined : await startDemo(settings.demo, plan, own());
  demo?.moveIn();
  const { port, certificatePort } = settings;
  const lan = process.argv.includes("--lan") ? { folder, certificatePort, tell: console.log } : undefined;
  const host = await startHost({ port, page: "dist/page", ...access, folder, lan });

  // In the home's network the address comes with a code, and has been told.
  if (!lan) console.log(`App: ${host.address}`);
  if (demo) {
    console.log(`Demo account: ${demo.account.name} / ${demo.account.password}`);
    console.log(`New devices to add, with their codes: http://127.0.0.1:${demo.ports.shelf}`);
  }
} catch (error) {
  // A wrong setting, a port that is taken: a plain line tells it best.
  console.error(`Not started: ${(error as Error).message}`);
  process.exit(1);
}
