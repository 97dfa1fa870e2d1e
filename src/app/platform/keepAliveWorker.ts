/** Sends a heartbeat to the page. It runs in a worker, whose timers continue while the page is hidden. */
setInterval(() => postMessage("keepAlive"), 5000);
