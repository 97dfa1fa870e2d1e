import type { PrivateFiles } from "../host/privateFiles";
import { type DemoPorts, ROUTER_PASSWORD } from "../settings";
import { isVendorRequest, VendorService } from "./cameras/VendorService";
import { Clock } from "./clock/Clock";
import { Accounts } from "./cloud/Accounts";
import { Cloud } from "./cloud/Cloud";
import { controlEndpoint } from "./control";
import { Appliances } from "./devices/appliances";
import { IndoorStation } from "./door/IndoorStation";
import { ActivitySimulator } from "./home/ActivitySimulator";
import { DemoHome } from "./home/DemoHome";
import { Homes } from "./home/Homes";
import { buildHouse } from "./house/buildHouse";
import { demoHouse } from "./house/demoHouse";
import { MusicHosts } from "./music/MusicHosts";
import { startMusicSearch } from "./music/musicSearch";
import { startMusicServer } from "./music/musicServer";
import { Broker } from "./network/Broker";
import { GatewayLink } from "./network/GatewayLink";
import { startHotspots } from "./network/hotspots";
import { PushService } from "./network/PushService";
import { ReportStream } from "./network/ReportStream";
import { serve } from "./network/server";
import { handleNewDevicesPage } from "./newDevicesPage/handleNewDevicesPage";
import { adminPage } from "./router/adminPage";
import { startCommandLine } from "./router/commandLine";
import { startStreams } from "./streams/startStreams";

export interface RunningDemo {
  /** Name and password of the demo account. */
  account: { name: string; password: string };
  /** The ports in use, also if free ones were requested (0). */
  ports: DemoPorts;
  /** Starts to simulate activity in the home, so that readings change automatically. Most tests don't need that. */
  moveIn(): void;
  close(): Promise<void>;
}

/** Options from the settings, and the storage for files that must survive a restart. */
interface DemoOptions {
  socketPassword?: string;
  routerPassword?: string;
  files?: PrivateFiles;
}

/**
 * Starts the demo home: the cloud with its broker and push service, the devices, the gateway, the control endpoint, and
 * the page with new devices.
 */
export async function startDemo(ports: DemoPorts, plan = demoHouse, options: DemoOptions = {}): Promise<RunningDemo> {
  const { socketPassword, routerPassword = ROUTER_PASSWORD, files } = options;
  const accounts = new Accounts((account) => homes.of(account).sendNotice("logout", {}));
  const { phone, password } = accounts.demo;
  const broker = new Broker(ports.broker, {
    domainOf: (name, secret) => accounts.domainOf(name, secret),
    received: (topic, payload) => homes.receive(topic, payload),
  });
  const push = new PushService();
  const appliances = new Appliances();
  const music = new MusicHosts();
  const homes = new Homes(
    (domain, house) =>
      new DemoHome(
        house,
        (topic, message) => broker.publish(`${domain}/${topic}`, JSON.stringify(message)),
        (notification) => push.notify(domain, notification),
        () => clock.time,
        appliances,
        music,
      ),
  );
  const home = homes.of(accounts.demo, buildHouse(plan));
  const gateway = new GatewayLink(ports, home);
  const cloud = new Cloud(homes, accounts, broker, socketPassword);
  const reports = new ReportStream(home);

  const clock = new Clock((second) => homes.runDue(second));
  clock.start();
  const activity = new ActivitySimulator(home);
  music.start();

  const started: { close(): unknown }[] = [homes, reports, clock, activity, music, broker, push, gateway];
  const close = async () => {
    await Promise.all(started.map((part) => part.close()));
  };
  /** Registers a part, so that `close` also ends it if a later part fails to start. */
  const begin = async <T extends { close(): unknown }>(beginning: Promise<T>): Promise<T> => {
    const part = await beginning;
    started.push(part);
    return part;
  };
  try {
    await broker.start();
    await gateway.start();
    const pushPort = await push.start(ports.push);
    const streams = await begin(startStreams(ports.streams));
    const vendors = new VendorService(homes, accounts, streams.port);
    const rest = await begin(
      serve(ports.rest, (call) => (isVendorRequest(call) ? vendors.answer(call) : cloud.answer(call))),
    );
    const station = new IndoorStation(ports, streams.port);
    started.push(station);
    await station.start();
    const endpoint = controlEndpoint({
      home,
      homes,
      cloud,
      accounts,
      broker,
      push,
      gateway,
      rest,
      reports,
      clock,
      station,
    });
    const control = await begin(serve(ports.control, endpoint));
    const labels = await begin(serve(ports.shelf, (call) => handleNewDevicesPage(call, appliances, music)));
    const hotspots = await begin(startHotspots(ports.hotspots, home, homes, accounts));
    const musicSearch = await begin(startMusicSearch(ports.music, music));
    const musicTalk = await begin(startMusicServer(ports.musicTalk, music));
    const run = home.router.run;
    const routerSsh = await begin(startCommandLine(ports.routerSsh, { password: routerPassword, files, run }));
    const routerAdmin = await begin(serve(ports.routerAdmin, (call) => adminPage(home.router.setup, call)));
    return {
      account: { name: phone, password },
      ports: {
        ...gateway.ports,
        ...station.ports,
        rest: rest.port,
        broker: broker.port,
        control: control.port,
        push: pushPort,
        shelf: labels.port,
        hotspots: hotspots.port,
        music: musicSearch.port,
        musicTalk: musicTalk.port,
        streams: streams.port,
        routerSsh: routerSsh.port,
        routerAdmin: routerAdmin.port,
      },
      moveIn: () => activity.start(),
      close,
    };
  } catch (error) {
    await close();
    throw error;
  }
}
