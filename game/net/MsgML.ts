export * from '../battle/MsgML';
export * from '../platform/MsgML';
