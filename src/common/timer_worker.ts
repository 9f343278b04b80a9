/** Answers each wait when its time is over. */
addEventListener('message', ({ data }: MessageEvent<{ wait: number; milliseconds: number }>) => {
  setTimeout(() => postMessage(data.wait), data.milliseconds);
});
