export * from '../events/MsgVX2';
export * from '../tasks/MsgVX2';
