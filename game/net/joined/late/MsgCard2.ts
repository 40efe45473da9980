export * from '../../../pvp/rankings/late/MsgCard2';
