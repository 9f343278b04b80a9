/** The rules of a style sheet that serve every language, see vite.config.ts. */
declare module '*.css?common';
