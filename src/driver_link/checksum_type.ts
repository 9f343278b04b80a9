/** Where the checksum of a command goes; the numbers are those of the driver service. */
export enum CheckSumType {
  /** Byte 7, over bytes 0 to 6. */
  Bit7 = 0,
  /** Byte 8, over bytes 0 to 7. */
  Bit8 = 1,
  None = 2,
}
