// The table as the player sees it. The server decides about cards, turns, time limits, valid plays and
// winnings (see the `server` folder). This module displays the result and sends the player's decisions.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts'], { eager: true });
