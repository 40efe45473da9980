export * from './helpers/windows';
