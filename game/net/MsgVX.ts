export * from '../hero_cards/MsgVX';
export * from '../recruitment/MsgVX';
