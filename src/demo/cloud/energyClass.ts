import { type CloudCall, type CloudRequest, RequestRejection } from "./CloudRequest";
import { idIn, isNonBlankName, listIn, nameIn } from "./requestBody";
import { BAD_REQUEST } from "./resultCodes";

/** Rejects duplicate and empty names. */
function add({ home: { house }, body }: CloudCall): unknown {
  const all = [...house.energyClasses, ...listIn<string>(body, "tagList", isNonBlankName)];
  if (new Set(all).size < all.length) throw new RequestRejection(BAD_REQUEST);
  house.energyClasses = all;
  return {};
}

function rename({ home: { house }, body }: CloudCall): unknown {
  const [oldTag, newTag] = [idIn(body, "oldTag"), nameIn(body, "newTag")];
  const isTaken = newTag !== oldTag && house.energyClasses.includes(newTag);
  if (isTaken || !house.energyClasses.includes(oldTag)) throw new RequestRejection(BAD_REQUEST);
  house.energyClasses = house.energyClasses.map((tag) => (tag === oldTag ? newTag : tag));
  return {};
}

function remove({ home: { house }, body }: CloudCall): unknown {
  const toDelete = listIn<string>(body, "tagList", isNonBlankName);
  house.energyClasses = house.energyClasses.filter((tag) => !toDelete.includes(tag));
  return {};
}

export const energyClassRequests: CloudRequest[] = [
  {
    name: "GET_CLASSS_TYPE",
    method: "POST",
    path: "/authsec/electric/tag/get",
    handle: ({ home }) => ({ tagList: home.house.energyClasses }),
  },
  { name: "ADD_CLASSS_TYPE", method: "POST", path: "/authsec/electric/tag/add", handle: add },
  { name: "UPDATE_CLASSS_TYPE", method: "POST", path: "/authsec/electric/tag/update", handle: rename },
  { name: "DELETE_CLASSS_TYPE", method: "POST", path: "/authsec/electric/tag/delete", handle: remove },
];
