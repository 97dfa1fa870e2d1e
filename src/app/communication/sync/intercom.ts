/** The door station's service on the home's network; it has nobody to talk to until its protocol is there. */
export function startIntercomService(): void {}

export function sendKeepAlivePacket(): void {}

export function disableListener(): void {}
