import { sameId } from "#app/base/sameId";
import { hasFields, isOptionalString } from "#app/base/validators";
import { inCurrentLanguage } from "../language/inLanguage";
import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { listIn } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";

/** Categories of user feedback. */
const categories = () =>
  inCurrentLanguage(["功能建议", "使用问题", "其他"], ["Ideas", "Problems", "Other"]).map((name, index) => ({
    id: index + 1,
    name,
  }));

const isFeedback = hasFields({ textContent: isOptionalString, contactInformation: isOptionalString });

/** Only checks the feedback. The log of calls shows it. */
function saveFeedback({ body }: CloudCall): unknown {
  const isKnown = categories().some(({ id }) => sameId(id, body["categoryId"]));
  if (!isKnown || !body["textContent"] || !isFeedback(body)) throw new RequestRejection(BAD_REQUEST);
  if (listIn(body, "imageContent", (photo) => typeof photo === "string").length > 3)
    throw new RequestRejection(BAD_REQUEST);
  return {};
}

export const feedbackRequests: CloudRequest[] = [
  {
    name: "FEEDBACK_LIST",
    method: "POST",
    path: "/noauth/category/list",
    handle: ({ body: { type } }) => ({ category: sameId(type, 1) ? { 1: categories() } : {} }),
  },
  { name: "FEEDBACK", method: "POST", path: "/noauth/category/feedback/add", handle: saveFeedback },
];
