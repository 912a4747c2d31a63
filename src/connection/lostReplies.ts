import { type Class, clock, type Timer } from '../engine';
import { type ASocket, codeOf, type INet, type IProto, type ProtoType } from '../framework';

/** Seconds after which a reply counts as lost. */
const TIMEOUT = 15;

const reactions = new Map<number, () => void>();

/** Calls `react` if a request of this type goes unanswered even though the connection stays open. */
export function onLostReply(request: Class<IProto>, react: () => void): void {
  reactions.set(codeOf(request).value, react);
}

/** Waits for the replies to all requests that were registered with `onLostReply`. */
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
    // When the connection closes, stop all timeouts: after the next login, the client requests the current
    // state anyway.
    socket.onClose.Add(() => {
      for (const code of this.pending.keys()) this.stop(code);
    });
  }

  private expect({ value: code }: ProtoType): void {
    this.stop(code);
    this.pending.set(
      code,
      clock.after(TIMEOUT, () => {
        console.warn(`no reply to message 0x${code.toString(16)} within ${TIMEOUT} s`);
        reactions.get(code)?.();
      }),
    );
  }

  private stop(code: number): void {
    this.pending.get(code)?.stop();
    this.pending.delete(code);
  }
}
