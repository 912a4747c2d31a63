// Paths of the nodes that tests read and touch.

const game = 'GameCanvas_used/View/Game';
export const table = `${game}/Table`;
export const own = `${table}/SelfTokenView`;
/** The seats in turn order: the player's own, the next and the previous one. */
export const seats = [own, `${table}/TokenView1`, `${table}/TokenView2`] as const;
/** The buttons of the player's seat. */
export const panels = `${own}/UserOperationView/View`;
const turn = `${panels}/UserOperation`;

/** Asks for the consent to the terms. */
export const consent = 'Canvas/privacyPanel/frame';
/** Points at the button that a guide asks for. */
export const guideFinger = 'GuideCanvas/StepGuide/finger';

export const home = 'GameCanvas_used/View/Home/View';
export const startButton = `${home}/StartGame/StartBtn`;
export const matching = `${game}/MatchView/View`;
export const popUp = (name: string) => `GameCanvas_used/View/PopUps/${name}/PopUpView/View`;
export const settlement = popUp('FinishPopUp');
/** The window that shows a reward, and its first amount. */
export const reward = 'HallCanvas-used/GainPopUp/View/Anim/Node/GainView';
export const prize = `${reward}/content/gainItem/num`;
/** The parents of all windows, the uppermost first. */
export const windows = ['HallCanvas-used', 'GameCanvas_used/View/PopUps'];
/** Covers the buttons while the last cards are played automatically. */
export const playsItself = `${panels}/SystemOperation/AutoOut`;
export const buttons = {
  call0: `${turn}/MasterOperations/View/MasterOperation/Button`,
  call1: `${turn}/MasterOperations/View/MasterOperation-001/Button`,
  call2: `${turn}/MasterOperations/View/MasterOperation-002/Button`,
  pass: `${turn}/Outcard/pass`,
  hint: `${turn}/Outcard/tip`,
  play: `${turn}/Outcard/outcardBtn`,
  mustPass: `${turn}/Justpass/pass`,
  endTrust: `${panels}/SystemOperation/CancelAuto/cancel`,
  close: `${settlement}/Anim/CloseBtn`,
};
