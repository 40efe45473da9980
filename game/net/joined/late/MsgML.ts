export * from '../../../equipment/late/MsgML';
export * from '../../../pets/late/MsgML';
export * from '../../../pvp/rankings/late/MsgML';
