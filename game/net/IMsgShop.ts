export * from './shopRecords';
