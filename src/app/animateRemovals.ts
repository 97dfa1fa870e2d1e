const still = matchMedia("(prefers-reduced-motion: reduce)");

/**
 * Lets what React takes out of this place leave as it came, by the styles of `.leaving`. For the app it is gone at once: what
 * still moves is a picture that nobody can touch, focus or hear.
 */
export function animateRemovals(place: HTMLElement | null): void {
  if (!place) return;
  const leaving = new Set<Element>();
  // What opens next doesn't find itself there already.
  const openings = new MutationObserver((changes) => {
    if (changes.every(({ addedNodes }) => addedNodes.length === 0)) return;
    for (const picture of leaving) picture.remove();
  });
  openings.observe(place, { childList: true });

  const leave = (picture: HTMLElement) => {
    leaving.add(picture);
    // Not what goes on deep inside: the colour of a field that the browser filled in takes days.
    const moves = [picture, ...picture.children].flatMap((part) => part.getAnimations());
    Promise.allSettled(moves.map(({ finished }) => finished)).then(() => {
      picture.remove();
      leaving.delete(picture);
    });
  };
  // Never out of the document: on its way back a page would lose its scroll position, and a frame would load again.
  place.removeChild = <T extends Node>(child: T): T => {
    if (!(child instanceof HTMLElement) || still.matches || document.hidden) {
      return Node.prototype.removeChild.call(place, child) as T;
    }
    child.inert = true;
    child.ariaHidden = "true";
    child.classList.add("leaving");
    requestAnimationFrame(() => leave(child));
    return child;
  };
}
