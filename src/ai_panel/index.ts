export { AiFloat, type AiFloatProps } from './float/ai_float';
