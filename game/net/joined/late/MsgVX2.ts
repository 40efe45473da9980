export * from '../../../shops/auction/late/MsgVX2';
