export * from '../guild/MsgGuild';
export * from '../shops/auction/MsgGuild';
