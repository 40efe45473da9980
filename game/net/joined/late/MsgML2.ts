export * from '../../../pets/late/MsgML2';
export * from '../../../shops/auction/late/MsgML2';
