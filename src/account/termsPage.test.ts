/*
 * Checks where the URLs of the terms come from: they are built from the settings until a reply
 * with the player's data supplies others. Entering the hall alone must not change them.
 */
import { expect, test } from 'vitest';
import { enterHall, pass, server } from '../../tests/world';
import { settings } from '../connection';
import { prefab } from '../engine';
import { objectMgr, send } from '../framework';
import { proto } from '../protocol';
import { scenes } from '../scenes';
import { IJumpWebViewModel, IUserInfoProto } from './interfaces';

test('the settings contain the addresses of the terms, and the game server can replace them', async () => {
  settings.pageUrl = 'https://pages/terms';
  const terms = objectMgr.Single(IJumpWebViewModel);
  const addresses = () => [terms.user_agreement, terms.user_privacy_url];
  const [agreement, privacy] = addresses();
  // The base address was set just before, so this also shows that the model reads the settings on
  // access.
  expect(privacy).toBe('https://pages/terms/?package_name=com.ovem.tovra');
  await enterHall({ ...scenes, main: prefab({}) });
  expect(addresses()).toEqual([agreement, privacy]);

  const user_info = { user_agreement: 'https://server/agreement', user_privacy_url: '' };
  server.answer(proto.AckGetUserInfo, { json: JSON.stringify({ code: 0, data: { user_info } }) });
  send(IUserInfoProto);
  await pass(0.1);
  // Only the agreement is replaced; the privacy address keeps its default.
  expect(addresses()).toEqual(['https://server/agreement', privacy]);
});
