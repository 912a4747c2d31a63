// Unused: phrases that the player can say, and the speech bubbles of the seats.

import { type Class, Component, type Label, stage } from '../../../engine';
import {
  AutoBind,
  FromChildCollectionView,
  IForeacher,
  IIdFilter,
  joinIn,
  objectMgr,
} from '../../../framework';
import { ActivableView, AnimView, OperationView } from '../../../toolkit';
import { ITokenViewBus } from '../../seats/interfaces';
import {
  IChatBus,
  type IChatModel,
  IChatsActiveView,
  IChatsModel,
  IChatsView,
  IChatsViewBus,
  IChatsViewTri,
  IChatView,
  IChatViewBus,
} from '../interfaces';

const phrases = [
  '快点啊，等的你锅都糊了',
  '阁下打牌，真是大开眼界',
  '和你合作真是太愉快了',
  '这牌神仙来了都打不赢',
];

@AutoBind(IChatsModel)
export class ChatsModel implements IChatsModel {
  array: IChatModel[] = phrases.map(message => ({ id: 0, message }));

  getChat(id: number): IChatModel | undefined {
    return this.array.find(chat => chat.id === id);
  }
}

@AutoBind(IChatBus)
export class ChatBus implements IChatBus {
  Process(model: IChatModel): void {
    objectMgr.Single(IForeacher).Model(IChatView, IIdFilter, IChatViewBus, model);
  }
}

@AutoBind(IChatViewBus)
export class ChatViewBus implements IChatViewBus {
  Process({ message }: IChatModel, view: IChatView): void {
    view.message = message;
    view.anim?.Play();
  }
}

/** Shows the phrases in the chat dialog. The id of each item is the index of its phrase. */
@AutoBind(IChatsViewBus)
export class ChatsViewBus implements IChatsViewBus {
  Process({ array: chats }: IChatsModel): void {
    const viewBus = objectMgr.Single(IChatViewBus);
    for (const dialog of objectMgr.GetNewedObjects(IChatsView)) {
      for (const item of dialog.array.slice(0, chats.length)) {
        const chat = chats[item.id];
        if (chat) viewBus.Process(chat, item);
      }
    }
  }
}

/** The speech bubble of a seat. */
export class ChatView extends Component implements IChatView {
  msgTxt!: Label;

  get id(): number {
    return objectMgr.Single(ITokenViewBus).getToken(this.node);
  }

  get anim(): AnimView | undefined {
    return this.node.get(AnimView);
  }

  set message(v: string) {
    this.msgTxt.text = v;
  }

  start(): void {
    objectMgr.AddToNewed(IChatView, this);
  }
}

/** A phrase in the chat dialog. */
export class ChatDialogItemView extends ChatView {
  /** Index of the phrase. */
  m_id = 0;

  override get id(): number {
    return this.m_id;
  }

  override start(): void {}
}

export class ChatsView extends FromChildCollectionView<ChatView> implements IChatsView {
  onLoad(): void {
    objectMgr.AddToNewed(IChatsView, this);
  }

  protected getItemViewType(): Class<ChatView> {
    return ChatView;
  }
}

export class ChatsActiveJoin extends joinIn(IChatsActiveView, ActivableView) {}

export class ChatInit extends Component {
  start(): void {
    objectMgr.Single(IChatsViewBus).Process(objectMgr.Single(IChatsModel));
  }
}

/** A button that makes the player say a phrase, in a speech bubble. */
export class ChatBtn extends Component {
  start(): void {
    const view = this.node.get(ChatView);
    if (!view) return;
    this.node.get(OperationView)?.onClick.Add(() => {
      const chat = objectMgr.Single(IChatsModel).array[view.id];
      if (chat) objectMgr.Single(IChatBus).Process(chat);
      objectMgr.Single(IChatsViewTri).Close();
    });
  }
}

/** A button that opens the chat dialog. */
export class ChatDialogOpenBtn extends Component {
  private stopListening?: () => void;

  start(): void {
    const dialog = objectMgr.Single(IChatsViewTri);
    this.node.get(OperationView)?.onClick.Add(() => dialog.Run());
    this.stopListening = stage.onTouch('down', () => dialog.Close());
  }

  onDestroy(): void {
    this.stopListening?.();
  }
}
