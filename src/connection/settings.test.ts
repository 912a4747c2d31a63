import { expect, test } from 'vitest';
import { loadSettings } from './settings';

const servers = [{ ip: 'wss://game.example.com', port: 443 }];

test.each([
  [{ servers }, undefined],
  [{ servers, mail: 5 }, '"mail" has the wrong type'],
  [{ servers: [] }, '"servers" is empty or contains an invalid address'],
  [{ servers: [{ ip: 'game.example.com', port: 443 }] }, '"servers" is empty or contains an invalid address'],
])('the settings file %j leads to the error %j', async (file, error) => {
  const url = `data:,${encodeURIComponent(JSON.stringify(file))}`;
  const message = await loadSettings(url).catch(({ message }: Error) => message.replace(`${url}: `, ''));
  expect(message).toBe(error);
});
