import type { IncomingMessage } from 'node:http';

/** Maximum size of a report, in bytes. */
const MAX_REPORT = 16 * 1024;

export interface Report {
  uid: string;
  deviceId: string;
  content: string;
}

/** Reads an error report that a client has sent. Returns undefined if the report is too long or invalid. */
export async function readReport(request: IncomingMessage): Promise<Report | undefined> {
  const chunks: Buffer[] = [];
  let size = 0;
  try {
    for await (const chunk of request) {
      size += chunk.length;
      if (size <= MAX_REPORT) chunks.push(chunk);
    }
    if (size > MAX_REPORT) return undefined;
    const { uid, deviceId, content } = JSON.parse(Buffer.concat(chunks).toString());
    const isReport = [uid, deviceId, content].every(value => typeof value === 'string');
    return isReport ? { uid, deviceId, content } : undefined;
  } catch {
    return undefined;
  }
}
