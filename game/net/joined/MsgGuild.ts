export * from '../../guild/MsgGuild';
