import { startDemo } from "./demo/demo";
import { showHouse } from "./demo/house/showHouse";
import { startHost } from "./host/host";
import { gatewayAddresses, homePorts, readSettings, serverSets } from "./settings";

try {
  const settings = readSettings();
  const servers = serverSets(settings);
  const gateways = gatewayAddresses(settings);
  const pipes = Object.values(servers).map(({ mqtt_host_port: [host, port, tls] }) => ({ host, port, tls }));

  const plan = process.argv.includes("--show") ? showHouse : undefined;
  const demo = settings.servers?.product ? undefined : await startDemo(settings.demo, plan);
  const host = await startHost({
    port: settings.port,
    page: "dist/page",
    settings: { servers, gateways },
    pipes,
    home: homePorts(gateways),
  });

  console.log(`App: ${host.address}`);
  if (demo) console.log(`Demo account: ${demo.account.name} / ${demo.account.password}`);
} catch (error) {
  // A wrong setting, a port that is taken: a plain line tells it best.
  console.error(`Not started: ${(error as Error).message}`);
  process.exit(1);
}
