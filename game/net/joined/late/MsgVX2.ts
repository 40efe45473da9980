export * from '../../../recharge/late/MsgVX2';
export * from '../../../shops/auction/late/MsgVX2';
