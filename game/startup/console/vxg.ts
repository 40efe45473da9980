export * from '../login/mainScreen';
