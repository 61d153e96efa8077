// Bytes or a text for the game, which frees them: their length comes first. A method of the module.
export function handOver(given) {
  const bytes = typeof given === 'string' ? new TextEncoder().encode(given) : given, place = this._malloc(4 + bytes.length);
  this.HEAPU32[place >> 2] = bytes.length;
  this.HEAPU8.set(bytes, place + 4);
  return place;
}
