// Shows one label alone, because a phone's camera would also read the labels next to it.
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

// Updates the state of the old appliances.
const learning = document.querySelector(".learning");

function show({ isLearning, seen }) {
  learning.hidden = !isLearning;
  for (const card of document.querySelectorAll("article")) {
    const { isOn, text } = seen[card.dataset.name];
    card.classList.toggle("on", isOn);
    const output = card.querySelector("output");
    if (output.textContent !== text) output.textContent = text;
  }
}

async function ask(path, options) {
  try {
    const reply = await fetch(path, options);
    if (reply.ok) show(await reply.json());
  } catch {
    // The demo was closed, but may be started again.
  }
}

document.addEventListener("click", ({ target }) => {
  const key = target.closest("article button");
  const name = key?.closest("article").dataset.name;
  if (key) ask("/press", { method: "POST", body: JSON.stringify({ name, key: key.value }) });
});

async function follow() {
  if (!document.hidden) await ask("/appliances");
  setTimeout(follow, 500);
}
follow();
