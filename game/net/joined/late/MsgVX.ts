export * from '../../../pets/late/MsgVX';
export * from '../../../shops/auction/late/MsgVX';
