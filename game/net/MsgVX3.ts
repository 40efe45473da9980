export * from '../startup/MsgVX3';
