// Loads the features that no scene uses. The game does not need them.
import.meta.glob(['./**/spare/*.ts', '!./scenes/**', '!./**/*.test.ts'], { eager: true });
