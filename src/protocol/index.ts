import * as protobuf from './generated/google.protobuf';

export * as proto from './generated/proto';
export const google = { protobuf };
