export * from './mainScreen';
