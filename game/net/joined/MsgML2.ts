export * from '../../character/MsgML2';
export * from '../../copies/MsgML2';
export * from '../../hero_cards/MsgML2';
export * from '../../items/MsgML2';
export * from '../../shops/conversion/MsgML2';
export * from '../../startup/MsgML2';
export * from '../../tasks/MsgML2';
export * from '../../world/MsgML2';
