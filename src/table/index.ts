// The table as the player sees it. The server decides who gets which cards, whose turn it is and for how long,
// whether a play is valid, and who wins what (see the `server` folder). These files show the result and send
// what the player wants.
import.meta.glob(['./**/*.ts', '!./**/*.test.ts'], { eager: true });
