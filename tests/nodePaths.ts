// Paths of the nodes that tests read or tap.

const game = 'GameCanvas_used/View/Game';
export const table = `${game}/Table`;
export const own = `${table}/SelfTokenView`;
/** The seats in turn order, starting with the player's seat. */
export const seats = [own, `${table}/TokenView1`, `${table}/TokenView2`] as const;
/** The node that contains the buttons for the player's turn. */
export const panels = `${own}/UserOperationView/View`;
const turn = `${panels}/UserOperation`;

/** The panel that asks the player to accept the terms. */
export const consent = 'Canvas/privacyPanel/frame';
/** The finger that points at a button during a step of the guide. */
export const guideFinger = 'GuideCanvas/StepGuide/finger';

export const home = 'GameCanvas_used/View/Home/View';
export const startButton = `${home}/StartGame/StartBtn`;
export const matching = `${game}/MatchView/View`;
export const popUp = (name: string) => `GameCanvas_used/View/PopUps/${name}/PopUpView/View`;
export const settlement = popUp('FinishPopUp');
/** The content of the window that shows received rewards. */
export const reward = 'HallCanvas-used/GainPopUp/View/Anim/Node/GainView';
/** The amount of the first reward in the reward window. */
export const prize = `${reward}/content/gainItem/num`;
/** The parent nodes of all windows. Windows in the first node cover windows in the second. */
export const windows = ['HallCanvas-used', 'GameCanvas_used/View/PopUps'];
/** The notice that replaces the buttons while the last cards are played automatically. */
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
