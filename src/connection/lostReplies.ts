import { type Class, clock, type Timer } from '../engine';
import { type ASocket, codeOf, type INet, type IProto, type ProtoType } from '../framework';

/** Seconds after which a reply counts as lost. */
const TIMEOUT = 15;

const reactions = new Map<number, () => void>();

/** Registers what happens if the server leaves a request unanswered, although the connection is alive. */
export function onLostReply(request: Class<IProto>, react: () => void): void {
  reactions.set(codeOf(request).value, react);
}

/** Detects lost replies to the registered requests. */
export class LostReplies {
  private readonly pending = new Map<number, Timer>();

  watch(
    { serializer: { serializableContainer: codecs }, protoDispacher: dealers }: INet,
    socket: ASocket,
  ): void {
    codecs.Foreach((type, codec) => {
      if (!reactions.has(type.value)) return;
      codecs.SetDealer(type, {
        Serialize: request => {
          this.expect(type);
          return codec.Serialize(request);
        },
      });
    });
    dealers.Foreach((type, dealer) => {
      if (!reactions.has(type.value)) return;
      dealers.SetDealer(type, {
        Deal: (net, reply) => {
          this.stop(type.value);
          dealer.Deal(net, reply);
        },
      });
    });
    // The next login repeats the requests.
    socket.onClose.Add(() => {
      for (const code of this.pending.keys()) this.stop(code);
    });
  }

  private expect({ value: code }: ProtoType): void {
    this.stop(code);
    this.pending.set(
      code,
      clock.after(TIMEOUT, () => {
        console.warn(`no reply to 0x${code.toString(16)} for ${TIMEOUT} s`);
        reactions.get(code)?.();
      }),
    );
  }

  private stop(code: number): void {
    this.pending.get(code)?.stop();
    this.pending.delete(code);
  }
}
