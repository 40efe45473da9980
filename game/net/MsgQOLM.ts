export * from '../bosses/MsgQOLM';
export * from '../character/MsgQOLM';
export * from '../social/MsgQOLM';
export * from '../tasks/MsgQOLM';
