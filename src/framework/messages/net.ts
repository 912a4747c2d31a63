import { type Class, log } from '../../engine';
import { Action, Action1 } from '../callbacks';
import { getTypeName } from '../names';
import {
  codeOf,
  type IClose,
  type IConnect,
  InternalType,
  type IProto,
  Proto,
  type ProtoType,
  TypeCodeBinder,
} from './codes';
import {
  DealerContainer,
  DefaultIsShareDealerContainer,
  IDealer,
  type IDealerContainer,
  SharedKey,
} from './handlers';
import { type ICoding, type ISerializer, Serializer } from './serializer';

/** Sends and receives frames. A closed socket can be opened again. */
export abstract class ASocket {
  readonly onRecv = new Action1<Uint8Array>();
  readonly onConnect = new Action();
  /** Called with the close code, or -1 after an error. */
  readonly onClose = new Action1<number>();
  abstract readonly isConnected: boolean;

  abstract Send(data: Uint8Array<ArrayBuffer>): void;
  abstract Connect(ip: string, port: number): void;
  abstract Close(): void;
}

/** Handles received messages. */
export abstract class IProtoDealer_Internal extends IDealer {
  /** `proto` is undefined if the message has no deserializer. */
  abstract Deal(net: INet, proto?: IProto): void;
}

export interface IProtoDealer<T extends IProto> extends IProtoDealer_Internal {
  Deal(net: INet, proto?: T): void;
}

export abstract class ProtoDealer<T extends IProto> extends IProtoDealer_Internal {
  Deal(net: INet, proto?: T): void {
    this.Execute(net, proto);
  }

  protected abstract Execute(net: INet, proto?: T): void;
}

/** Handles messages that the client sends. */
export interface ISendDealer<T extends IProto = IProto> extends IDealer {
  Deal(socket: ASocket, proto: Proto<T>, serializer: ISerializer): void;
}

/** Logs the name of a message, but not its content, which may include a login token. */
function trace(direction: 'sent' | 'received', type: ProtoType): void {
  // A request and its reply share a code, so a code can have several names. The request's name comes first.
  const names = TypeCodeBinder.GetNames(type);
  log(direction, names.at(direction === 'sent' ? 0 : -1), `0x${type.value.toString(16).padStart(6, '0')}`);
}

class DefaultMsgDealer implements ISendDealer {
  Deal(socket: ASocket, proto: Proto, serializer: ISerializer): void {
    trace('sent', proto.type);
    socket.Send(serializer.Serialize(proto));
  }
}

class ConnectDealer implements ISendDealer<IConnect> {
  Deal(socket: ASocket, proto: Proto<IConnect>): void {
    const { ip, port } = proto.data!;
    socket.Connect(ip, port);
  }
}

class CloseDealer implements ISendDealer<IClose> {
  Deal(socket: ASocket): void {
    socket.Close();
  }
}

export class SendDealerContainer extends DealerContainer<ISendDealer> {
  /** The fallback for messages whose code has no handler. */
  default?: ISendDealer;

  override FindDealer(type: ProtoType): ISendDealer | undefined {
    return super.FindDealer(type) ?? this.default;
  }
}

export interface INet {
  /** Whether the client is connected to the server. */
  readonly isConnected: boolean;
  readonly serializer: ISerializer;
  readonly sendDispacher: IDealerContainer<ISendDealer>;
  readonly protoDispacher: IDealerContainer<IProtoDealer_Internal>;
  SendProto(proto: Proto): void;
  Send<T extends IProto>(protoType: Class<T>, proto?: NoInfer<T>): void;
}

/** A connection: a socket with the handlers and codecs for its messages. */
export class Net implements INet {
  readonly serializer: Serializer;
  readonly sendDispacher = new SendDealerContainer('send handlers');
  readonly protoDispacher = new DefaultIsShareDealerContainer(SharedKey.shareIProtoDealer);

  constructor(
    private readonly socket: ASocket,
    coding: ICoding,
  ) {
    this.serializer = new Serializer(coding);
    this.sendDispacher.default = new DefaultMsgDealer();
    this.sendDispacher.AddDealer(InternalType.connect, new ConnectDealer());
    this.sendDispacher.AddDealer(InternalType.close, new CloseDealer());
    socket.onRecv.Add(data => this.receive(data));
    socket.onClose.Add(code => {
      const proto: IClose = { code };
      this.protoDispacher.FindDealer(InternalType.close)?.Deal(this, proto);
    });
    socket.onConnect.Add(() => this.protoDispacher.FindDealer(InternalType.connect)?.Deal(this));
  }

  get isConnected(): boolean {
    return this.socket.isConnected;
  }

  SendProto(proto: Proto): void {
    this.sendDispacher.FindDealer(proto.type)?.Deal(this.socket, proto, this.serializer);
  }

  Send<T extends IProto>(protoType: Class<T>, proto?: NoInfer<T>): void {
    this.SendProto(new Proto(codeOf(protoType), proto));
  }

  private receive(data: Uint8Array): void {
    const proto = this.serializer.Deserialize(data);
    trace('received', proto.type);
    const dealer = this.protoDispacher.FindDealer(proto.type);
    if (dealer) dealer.Deal(this, proto.data);
    else console.warn(`not found dealer proto = Proto id = ${proto.type.value}`);
  }
}

export interface IAddNetArgs {
  name?: string;
  net: INet;
}

/** All connections by name. The game uses a single connection, which has the default name. */
export class NetMgr {
  private static readonly nameToNet = new Map<string, INet>();

  static AddNet({ name, net }: IAddNetArgs): void {
    const key = NetMgr.getDefaultName(name);
    if (NetMgr.nameToNet.has(key)) throw new Error(`${key}net allready exit`);
    NetMgr.nameToNet.set(key, net);
  }

  static GetNet(name?: string): INet | undefined {
    return NetMgr.nameToNet.get(NetMgr.getDefaultName(name));
  }

  static getDefaultName(n = '__default'): string {
    return n;
  }
}

/** Sends a message to the game server. */
export function send<T extends IProto>(...message: [type: Class<T>, data?: NoInfer<T>]): void {
  const net = NetMgr.GetNet();
  if (net) net.Send(...message);
  else console.warn(`${getTypeName(message[0])} not sent: there is no connection yet`);
}
