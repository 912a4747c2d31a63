import { beforeAll, beforeEach, expect, test } from 'vitest';
import { startButton } from '../../../tests/places';
import { enterHall, pass, server } from '../../../tests/world';
import { find, shown, tap, text } from '../../engine/drive';
import { ExtractItemView } from './tiers';

const bar = 'GameCanvas_used/View/UI/MoneyView/OpenExtraBtn/Button';
const card = 'GameCanvas_used/View/Home/View/HomeMoneyView/cashNode/getMoneyBtn';
const anim = 'HallCanvas-used/ExtractViewPopUp/PopUp/View/Anim';
const page = `${anim}/Node/ExtractViewNew`;
const content = `${page}/extractScrollView/view/content`;
const withdraw = `${content}/ExtractButton`;

const tiers = () => find(`${content}/ExtractScrollViewNew/contentscroll`).below(ExtractItemView);

beforeAll(() => enterHall());

test.each([bar, card])('%s', async button => {
  tap(button);
  await pass(0.5);
  expect(shown(page)).toBe(true);
  expect(tiers().map(({ amountTxt }) => amountTxt.text)).toEqual(['0.3', '1', '10', '100']);
  tap(`${anim}/CloseBtn`);
  await pass(0.5);
  expect(shown(startButton)).toBe(true);
});
