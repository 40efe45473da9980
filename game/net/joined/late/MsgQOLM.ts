export * from '../../../pvp/rankings/late/MsgQOLM';
export * from '../../../shops/free/late/MsgQOLM';
