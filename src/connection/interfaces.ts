/** What every platform request tells about the player and the application. */
export abstract class INorvikHeader {
  abstract device_id: string;
  abstract user_id: string;
  /** The anti-fraud id. */
  abstract did: string;
  abstract channel_name: string;
  abstract version_name: string;
  abstract token: string;
  /** The server's own user id; -1 before the first automatic login. */
  abstract uid: number;
  abstract server_version: string;
  abstract Clear(): void;
}

/** Keeps callbacks until the player is back in the game and logged in. */
export abstract class IDelayRunner {
  abstract Start(): void;
  abstract Stop(): void;
  abstract Enqueue(func: () => void): void;
  abstract Run(): void;
}
