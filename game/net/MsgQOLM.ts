export * from '../bosses/MsgQOLM';
export * from '../character/MsgQOLM';
export * from '../equipment/MsgQOLM';
export * from '../hero_cards/MsgQOLM';
export * from '../items/MsgQOLM';
export * from '../social/MsgQOLM';
export * from '../tasks/MsgQOLM';
