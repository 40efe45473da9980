export * from '../recruitment/MsgVX';
