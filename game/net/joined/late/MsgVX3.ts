export * from '../../../equipment/late/MsgVX3';
export * from '../../../pvp/rankings/late/MsgVX3';
