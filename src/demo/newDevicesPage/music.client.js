// The rooms of the music hosts. The user can listen to one of them at a time.
let rooms = {};
let heardRoom;
let sound;
let lastNote;

/** Returns a number between 0 and 1, always the same for the same input. */
const chance = (number) => {
  const wave = Math.sin(number * 127.1) * 43758.5453;
  return wave - Math.floor(wave);
};

const STEPS = [0, 2, 4, 7, 9, 12, 14, 16];
const CHORDS = [0, -3, -7, -5];

function ring(semitones, seconds, loudness) {
  const [tone, gain] = [sound.createOscillator(), sound.createGain()];
  const now = sound.currentTime;
  tone.type = "triangle";
  tone.frequency.value = 261.6 * 2 ** (semitones / 12);
  gain.gain.setValueAtTime(0, now);
  gain.gain.linearRampToValueAtTime(loudness, now + 0.02);
  gain.gain.exponentialRampToValueAtTime(0.0001, now + seconds);
  tone.connect(gain).connect(sound.destination);
  tone.start(now);
  tone.stop(now + seconds);
}

/** Repeats a phrase of sixteen notes over four chords. The song determines the tempo and the key. */
function playOn() {
  const room = rooms[heardRoom];
  if (!room?.isPlaying) return;
  const { tune, playTime, since, volume } = room;
  const pace = 0.24 + chance(tune) * 0.16;
  const note = Math.floor((playTime + (performance.now() - since) / 1000) / pace);
  if (note === lastNote) return;
  lastNote = note;
  const [key, place] = [Math.floor(chance(tune + 1) * 7) - 3, note % 16];
  const loudness = (volume / 30) ** 1.5 * 0.4;
  if (loudness === 0) return;
  if (place % 4 === 0) ring(key + CHORDS[place / 4] - 12, pace * 5, loudness);
  if (chance(tune + place * 3) < 0.8)
    ring(key + STEPS[Math.floor(chance(tune * 7 + place) * STEPS.length)], pace * 3, loudness * 0.7);
}
setInterval(playOn, 30);

function showRooms(news) {
  for (const [id, room] of Object.entries(news)) {
    const old = rooms[id];
    // The host sends its time in full seconds. The tune continues in between.
    const isSame = old?.playTime === room.playTime && old.tune === room.tune && old.isPlaying;
    room.since = isSame ? old.since : performance.now();
    const card = document.querySelector(`[data-room="${id}"]`);
    card.classList.toggle("on", room.isPlaying);
    card.querySelector("small").textContent = room.stands;
    card.querySelector("b").textContent = room.name;
    card.querySelector("span").textContent = room.by;
    const [bar, cover] = [card.querySelector("progress"), card.querySelector("img")];
    [bar.max, bar.value] = [room.duration || 1, room.playTime];
    cover.hidden = !room.cover;
    if (room.cover && cover.src !== room.cover) cover.src = room.cover;
  }
  rooms = news;
}

document.addEventListener("click", ({ target }) => {
  const button = target.closest("figure button");
  if (!button) return;
  // Browsers allow sound only after the user has clicked something.
  sound ??= new AudioContext();
  const { room } = button.closest("figure").dataset;
  heardRoom = heardRoom === room ? undefined : room;
  for (const other of document.querySelectorAll("figure"))
    other.querySelector("button").setAttribute("aria-pressed", String(other.dataset.room === heardRoom));
});

async function followRooms() {
  try {
    // The music continues while the user looks at another page, such as the app.
    if (!document.hidden || heardRoom) showRooms(await (await fetch("/music")).json());
  } catch {
    // The demo was closed, but may be started again.
  }
  setTimeout(followRooms, 500);
}
followRooms();
