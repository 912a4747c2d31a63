import.meta.glob(['./**/*.ts', '!./**/spare/**', '!./**/*.test.ts'], { eager: true });
