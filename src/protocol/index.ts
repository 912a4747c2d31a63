/*
 * Gathers the message classes, Google's types and the card type table for import.
 */
import * as protobuf from './generated/google.protobuf';

export { cardTypes } from './cardTypes';
export * as proto from './generated/proto';
export const google = { protobuf };
