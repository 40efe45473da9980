export * from './main_common/items';
export * from './main_common/missing';
