// A camera held before the screen would read the neighbours too: one label is shown alone.
const alone = document.querySelector("dialog");

document.addEventListener("click", ({ target }) => {
  if (target.closest("a")) return;
  const label = target.closest("li");
  if (alone.open) alone.close();
  else if (label) {
    alone.replaceChildren(...label.cloneNode(true).children);
    alone.showModal();
  }
});
