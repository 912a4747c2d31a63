/*
 * Runs the spare login steps inside a started game and checks the requests they send, the login
 * data they put in the header and the scene they lead to. Replies are handed straight to the steps
 * instead of coming from the server.
 */
import { expect, test, vi } from 'vitest';
import { asked, enterHall, pass, until } from '../../../tests/world';
import { INorvikHeader, ToBytes } from '../../connection';
import { stage } from '../../engine';
import { NetMgr, objectMgr } from '../../framework';
import { proto } from '../../protocol';
import { IClinetLocalData } from '../interfaces';
import { IAutoLogin, INorvikConfig, IWechatLogin } from './interfaces';

test('the login steps send their requests and handle the replies', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  // The steps have no implementation until the platform is known, so asking for one before the
  // game starts throws.
  expect(() => objectMgr.Single(IAutoLogin)).toThrow('IAutoLogin creator not found');
  await enterHall();
  const net = NetMgr.GetNet()!;
  const reply = (json: object) => ({ jsonResp: ToBytes(JSON.stringify(json)) });

  const logins = () => asked(proto.ReqAutoLogin).length;
  // Starting the game may already have sent login requests, so the test compares differences.
  const before = logins();
  objectMgr.Single(IWechatLogin).send(); // in a browser, this logs the player in as a guest
  objectMgr.Single(INorvikConfig).send();
  await pass(0.1);
  expect([logins() - before, asked(proto.ReqUserConfig).length]).toEqual([1, 1]);
  const stored = objectMgr.Single(IClinetLocalData);
  stored.setUserId('7');
  stored.setToken('secret');
  // With an id and a token stored, the configuration reply triggers another login, which raises
  // the difference from 1 to 2.
  objectMgr.Single(INorvikConfig).complete(net, {
    value: Object.assign(new proto.AckUserConfig(), reply({ code: 0 })),
  });
  await pass(0.1);
  expect(logins() - before).toBe(2);

  const step = objectMgr.Single(IAutoLogin);
  const data = { user_id: '7', token: 'secret' };
  const login = Object.assign(new proto.AckAutoLogin(), reply({ code: 0, data }), { uid: 70 });
  step.complete(net, { valur: login });
  expect(objectMgr.Single(INorvikHeader)).toMatchObject({ ...data, uid: 70 });
  await pass(0.5);
  expect(stage.sceneName).toBe('main');
  // A refused login in the hall leads back to the loading scene, where the login button appears.
  step.complete(net, { valur: Object.assign(login, reply({ code: 12003 })) });
  await until(() => stage.sceneName === 'loadingScene');
  await until('Canvas/LoginPanel/wxLogin');
});
