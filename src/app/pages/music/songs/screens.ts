import { pages } from "#app/navigation/registers";

pages.add({ SceneSongListPage: () => import("./SceneSongListPage").then((module) => module.SceneSongListPage) });
