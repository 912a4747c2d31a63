import { Control } from './controls';

/** A page of the web on the node's rectangle; no control may lie under it. */
export class WebView extends Control {
  url = '';
  /** A message of the page that names this word is a call. */
  callWord = '';
  onLoading?: () => void;
  onError?: () => void;
  onCall?: (message: string) => void;
}
