export * from '../../../shops/auction/late/MsgGuild';
