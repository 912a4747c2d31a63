/*
 * Checks that settings are fetched past the HTTP cache, that invalid files are rejected with a
 * precise message, and that missing page addresses get a harmless replacement.
 */
import { expect, test, vi } from 'vitest';
import { loadSettings, settings } from './settings';

const servers = [{ ip: 'wss://game.example.com', port: 443 }];
/**
 * `fetch` can read a data URL, so these tests need neither a server nor a mock.
 */
const addressOf = (file: object) => `data:,${encodeURIComponent(JSON.stringify(file))}`;

test('a changed settings file takes effect at the next start', async () => {
  const request = vi
    .spyOn(globalThis, 'fetch')
    .mockResolvedValue(Response.json({ servers, pageUrl: 'terms', helpUrl: 'help' }));
  await loadSettings();
  expect(request).toHaveBeenCalledWith('settings.json', expect.objectContaining({ cache: 'no-store' }));
  // The later tests need the real `fetch` for their data URLs.
  request.mockRestore();
});

test.each([
  [{ servers, pageUrl: 'terms', helpUrl: 'help' }, undefined],
  [{ servers, mail: 5 }, '"mail" has the wrong type'],
  [{ servers: [] }, '"servers" is empty or contains an invalid address'],
  [{ servers: [{ ip: 'game.example.com', port: 443 }] }, '"servers" is empty or contains an invalid address'],
])('the settings file %j leads to the error %j', async (file, error) => {
  const url = addressOf(file);
  // A successful load resolves to undefined, which the first row expects.
  const message = await loadSettings(url).catch(({ message }: Error) => message.replace(`${url}: `, ''));
  expect(message).toBe(error);
});

test.each(['pageUrl', 'helpUrl'] as const)('without "%s", the game does not open itself', async name => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  await loadSettings(addressOf({ servers, pageUrl: 'terms', helpUrl: 'help', [name]: '' }));
  // An empty address would resolve to the game's own https URL; "missing:pageUrl" keeps its own
  // scheme.
  expect(new URL(settings[name], 'https://game').protocol).not.toBe('https:');
  expect(warn).toHaveBeenLastCalledWith(expect.stringContaining(`"${name}" is missing`));
});
