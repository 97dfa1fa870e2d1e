const pem = (kind: string, base64: string) => `-----BEGIN ${kind}-----\n${base64}\n-----END ${kind}-----\n`;

/** For tests: a certificate for this machine that no authority stands for. */
export const selfSigned = {
  key: pem(
    "PRIVATE KEY",
    "MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQgMmpYyjX4dFVLAiGXXCZ9435z5d5F1osmRhQ1nk39yFGhRANCAAQsxkDMqfUE" +
      "3TXNCgRRieJhGXkv/7E9PH761/AOwJgK5c7CNEi09CjEBXOUvLeRABfaNuLyNK4DVPWLRh0j2WUn",
  ),
  cert: pem(
    "CERTIFICATE",
    "MIIBNTCB3aADAgECAgEBMAoGCCqGSM49BAMCMBQxEjAQBgNVBAMMCWxvY2FsaG9zdDAgFw0yMDAxMDEwMDAwMDBaGA8yMTIwMDEwMTAwMDAw" +
      "MFowFDESMBAGA1UEAwwJbG9jYWxob3N0MFkwEwYHKoZIzj0CAQYIKoZIzj0DAQcDQgAELMZAzKn1BN01zQoEUYniYRl5L/+xPTx++tfwDsCY" +
      "CuXOwjRItPQoxAVzlLy3kQAX2jbi8jSuA1T1i0YdI9llJ6MeMBwwGgYDVR0RBBMwEYIJbG9jYWxob3N0hwR/AAABMAoGCCqGSM49BAMCA0cA" +
      "MEQCIFR+n8JpuzEJlrxFXWmq++3dOfMSoQd20AWKcYHnJOREAiAdKwJkhWrpWDGMa2J+6b2xSKfCz/4yzufIaAd+1NuY8Q==",
  ),
};
