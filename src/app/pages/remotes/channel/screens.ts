import { controlViews } from "#app/navigation/screenRegistries";

const keypads = () => import("./channelKeypads");

controlViews.add({
  InfraredAir: () => import("./InfraredAir").then((module) => module.InfraredAir),
  InfraredTV: () => keypads().then((module) => module.InfraredTV),
  InfraredTVBox: () => keypads().then((module) => module.InfraredTVBox),
  InfraredFan: () => keypads().then((module) => module.InfraredFan),
  InfraredCustomDevice: () => keypads().then((module) => module.InfraredCustomDevice),
  InfraredProjector: () => keypads().then((module) => module.InfraredProjector),
});
