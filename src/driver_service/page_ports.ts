/** The desktop program serves its page at one of these: the brands on a computer take them one after the other. */
export const desktopPagePorts = Array.from({ length: 16 }, (_, at) => 3817 + at);
