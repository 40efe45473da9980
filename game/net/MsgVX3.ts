export * from '../battle/MsgVX3';
export * from '../startup/MsgVX3';
