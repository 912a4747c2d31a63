import type { Class } from '../../engine';
import { getObjectTypeName, getTypeName } from '../names';

/** The code that identifies a type of message. A request and its reply have the same code. */
export class ProtoType {
  constructor(readonly value: number) {}
}

/** Base of all message classes. */
export abstract class IProto {}

/** A message with its code. */
export class Proto<T extends IProto = IProto> {
  constructor(
    readonly type: ProtoType,
    readonly data?: T,
  ) {}
}

/**
 * Codes of messages that never leave the client. Sending one of these messages opens or closes the socket.
 * Receiving one means that the socket has opened or closed.
 */
export const InternalType = { connect: new ProtoType(-10000), close: new ProtoType(-10001) };

export class IConnect implements IProto {
  /** Scheme and host, for example "ws://127.0.0.1". */
  ip!: string;
  port!: number;
}

export class IClose implements IProto {
  /** The close code of the socket, or -1 after an error. */
  code!: number;
}

/** An internal message that makes the client open the socket. */
export class Connect extends Proto<IConnect> {
  constructor(ip: string, port: number) {
    super(InternalType.connect, { ip, port });
  }
}

export class TypeCodeBinder {
  private static readonly typeToCode = new Map([
    [getTypeName(IConnect), InternalType.connect],
    [getTypeName(IClose), InternalType.close],
  ]);

  static Bind(type: Class<IProto>, code: ProtoType): void {
    TypeCodeBinder.typeToCode.set(getTypeName(type), code);
  }

  static GetProtoTypeByName(typeName: string): ProtoType | undefined {
    return TypeCodeBinder.typeToCode.get(typeName);
  }

  static GetProtoTypeByType(type: Class<IProto>): ProtoType | undefined {
    return TypeCodeBinder.GetProtoTypeByName(getTypeName(type));
  }

  static GetObjectProtoType(obj: IProto): ProtoType | undefined {
    return TypeCodeBinder.GetProtoTypeByName(getObjectTypeName(obj));
  }

  /** Returns the names of the message classes with this code, in the order in which they were bound. */
  static GetNames({ value }: ProtoType): string[] {
    return [...TypeCodeBinder.typeToCode].flatMap(([name, code]) => (code.value === value ? [name] : []));
  }
}

/** Returns the code of a message class. Throws if the class has no code. */
export function codeOf(type: Class<IProto>): ProtoType {
  const code = TypeCodeBinder.GetProtoTypeByType(type);
  if (!code) throw new Error(`message class ${getTypeName(type)} has no code`);
  return code;
}
