// The table module displays the round that the server runs, and sends the player's decisions to the server.
import.meta.glob(['./**/*.ts', '!./**/spare/**', '!./**/*.test.ts'], { eager: true });
