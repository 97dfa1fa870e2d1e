const still = matchMedia("(prefers-reduced-motion: reduce)");

/**
 * Animates the removal of this element's children, by the styles of `.leaving`. For React they are removed immediately.
 * Until their animation ends, they can't be tapped or focused, and screen readers ignore them.
 */
export function animateRemovals(place: HTMLElement | null): void {
  if (!place) return;
  const leaving = new Set<Element>();
  // Removes them early when something new opens: otherwise the same dialog could be there twice.
  const openings = new MutationObserver((changes) => {
    if (changes.every(({ addedNodes }) => addedNodes.length === 0)) return;
    for (const picture of leaving) picture.remove();
  });
  openings.observe(place, { childList: true });

  const leave = (picture: HTMLElement) => {
    leaving.add(picture);
    // Ignores animations deeper inside: the color transition of an autofilled text field takes days.
    const moves = [picture, ...picture.children].flatMap((part) => part.getAnimations());
    Promise.allSettled(moves.map(({ finished }) => finished)).then(() => {
      picture.remove();
      leaving.delete(picture);
    });
  };
  // The child stays in the document: inserted again, a page would lose its scroll position, and an iframe would reload.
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
