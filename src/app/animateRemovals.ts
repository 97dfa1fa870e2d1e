const prefersReducedMotion = matchMedia("(prefers-reduced-motion: reduce)");

/**
 * Animates the removal of this element's children, by the styles of `.leaving`. For React they are removed immediately.
 * Until their animation ends, they can't be tapped or focused, and screen readers ignore them.
 */
export function animateRemovals(container: HTMLElement | null): void {
  if (!container) return;
  const leaving = new Set<Element>();
  // Removes these children early when something new opens: otherwise the same dialog could be there twice.
  const additions = new MutationObserver((changes) => {
    if (changes.every(({ addedNodes }) => addedNodes.length === 0)) return;
    for (const element of leaving) element.remove();
  });
  additions.observe(container, { childList: true });

  const removeAfterAnimation = (element: HTMLElement) => {
    leaving.add(element);
    // Ignores animations deeper inside: the color transition of an autofilled text field takes days.
    const animations = [element, ...element.children].flatMap((part) => part.getAnimations());
    Promise.allSettled(animations.map(({ finished }) => finished)).then(() => {
      element.remove();
      leaving.delete(element);
    });
  };
  // The child stays in the document: inserted again, a page would lose its scroll position, and an iframe would reload.
  container.removeChild = <T extends Node>(child: T): T => {
    if (!(child instanceof HTMLElement) || prefersReducedMotion.matches || document.hidden) {
      return Node.prototype.removeChild.call(container, child) as T;
    }
    child.inert = true;
    child.ariaHidden = "true";
    child.classList.add("leaving");
    requestAnimationFrame(() => removeAfterAnimation(child));
    return child;
  };
}
