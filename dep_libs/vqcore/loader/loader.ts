export * from './start';
export * from './banner';
export * from './http';
