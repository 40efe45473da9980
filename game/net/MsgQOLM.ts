export * from '../bosses/MsgQOLM';
export * from '../character/MsgQOLM';
export * from '../hero_cards/MsgQOLM';
export * from '../social/MsgQOLM';
export * from '../tasks/MsgQOLM';
export * from '../items/MsgQOLM';
