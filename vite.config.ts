import react from '@vitejs/plugin-react';
import { defineConfig } from 'vitest/config';

export default defineConfig({
  base: './',
  publicDir: 'assets',
  plugins: [react()],
  json: { namedExports: false },
  build: { target: 'es2023' },
  test: { include: ['{src,simulator,tools}/**/*.test.{ts,tsx}'] },
});
