export * from '../equipment/MsgVX';
export * from '../hero_cards/MsgVX';
export * from '../recruitment/MsgVX';
