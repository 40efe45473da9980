export * from './helpers/texts';
export * from './helpers/windows';
