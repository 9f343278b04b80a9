export function CustomKeyPage() {
  return null;
}
