// Node's pool of threads draws the pictures, and takes its size from here only if no module has been imported yet.
process.env.UV_THREADPOOL_SIZE ??= require('node:os').availableParallelism();
import('./run.mjs');
