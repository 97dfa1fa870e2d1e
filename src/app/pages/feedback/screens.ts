import { pages } from "../../navigation/registers";

pages.add({ Feedback: () => import("./Feedback").then((module) => module.Feedback) });
