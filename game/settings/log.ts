export * from './logLines';
