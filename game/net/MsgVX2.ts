export * from '../events/MsgVX2';
