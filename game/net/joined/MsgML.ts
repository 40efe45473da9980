export * from '../../battle/MsgML';
export * from '../../character/MsgML';
export * from '../../copies/MsgML';
export * from '../../hero_cards/MsgML';
export * from '../../items/MsgML';
export * from '../../platform/MsgML';
export * from '../../tasks/MsgML';
