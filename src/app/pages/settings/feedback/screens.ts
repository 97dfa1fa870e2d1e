import { pages } from "#app/navigation/registers";

pages.add({ Feedback: () => import("./Feedback").then((module) => module.Feedback) });
