export * from '../character/MsgVX';
export * from '../equipment/MsgVX';
export * from '../hero_cards/MsgVX';
export * from '../items/MsgVX';
export * from '../pets/MsgVX';
export * from '../recruitment/MsgVX';
export * from '../shops/auction/MsgVX';
