export * from '../../character/MsgVX';
export * from '../../equipment/MsgVX';
export * from '../../hero_cards/MsgVX';
export * from '../../items/MsgVX';
export * from '../../recruitment/MsgVX';
