// The table as the player sees it. The server decides cards, turns, time limits, valid plays and winnings.
// This module displays the state of the round and sends the player's decisions.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts'], { eager: true });
