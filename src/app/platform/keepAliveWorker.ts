/** A worker's timer goes on while the page is hidden. */
setInterval(() => postMessage("keepAlive"), 5000);
