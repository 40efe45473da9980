export * from '../battle/MsgVX2';
export * from '../equipment/MsgVX2';
export * from '../events/MsgVX2';
export * from '../hero_cards/MsgVX2';
export * from '../items/MsgVX2';
export * from '../recruitment/MsgVX2';
export * from '../tasks/MsgVX2';
export * from '../shops/auction/MsgVX2';
