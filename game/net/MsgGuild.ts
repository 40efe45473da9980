export * from '../guild/MsgGuild';
