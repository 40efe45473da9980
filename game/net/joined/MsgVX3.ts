export * from '../../battle/MsgVX3';
export * from '../../hero_cards/MsgVX3';
export * from '../../platform/share/MsgVX3';
export * from '../../startup/MsgVX3';
export * from '../../world/MsgVX3';
