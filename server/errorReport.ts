import type { IncomingMessage } from 'node:http';

const LONGEST = 16 * 1024;

export interface Report {
  uid: string;
  deviceId: string;
  content: string;
}

/** Nothing when it is too long or no report. */
export async function readReport(request: IncomingMessage): Promise<Report | undefined> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    for await (const chunk of request) {
      size += chunk.length;
      if (size <= LONGEST) chunks.push(chunk);
    }
    if (size > LONGEST) return undefined;
    const { uid, deviceId, content } = JSON.parse(Buffer.concat(chunks).toString());
    const good = [uid, deviceId, content].every(value => typeof value === 'string');
    return good ? { uid, deviceId, content } : undefined;
  } catch {
    return undefined;
  }
}
