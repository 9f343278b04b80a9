import { contextOf, createCanvas } from './canvas';
import { gifIn, sizeOfGif } from './small_picture';

const mostPixels = 16_000_000;

/** An open GIF. Its frames are whole pictures, composed as the browser shows them. */
export interface Gif {
  readonly width: number;
  readonly height: number;
  readonly frameCount: number;
  /** The picture has to be closed after use. */
  frame(index: number): Promise<{ picture: VideoFrame; delay: number }>;
  close(): void;
}

/** Fails when the bytes are no GIF that can be shown whole, or when a frame of it would take too much memory. */
export async function openGif(bytes: Uint8Array): Promise<Gif> {
  const data = gifIn(bytes);
  if (!data) throw new Error('The file is no GIF.');
  const { width, height } = sizeOfGif(data);
  if (width === 0 || height === 0 || width * height > mostPixels) throw new Error('The GIF is too large.');
  const decoder = new ImageDecoder({ data, type: 'image/gif', preferAnimation: true });
  try {
    // Without the first, the second may tell of no track yet.
    await decoder.tracks.ready;
    await decoder.completed;
    const { frameCount } = decoder.tracks.selectedTrack!;
    if (frameCount === 0) throw new Error('The GIF holds no picture.');
    return {
      width,
      height,
      frameCount,
      async frame(frameIndex) {
        const { image: picture } = await decoder.decode({ frameIndex });
        return { picture, delay: Math.round((picture.duration ?? 0) / 1000) };
      },
      close: () => decoder.close(),
    };
  } catch (fault) {
    decoder.close();
    throw fault;
  }
}

/**
 * Hands out each frame as a PNG data URL of the GIF's full size, with its delay in milliseconds. The page stays alive
 * meanwhile.
 */
export async function splitGifFrames(
  bytes: Uint8Array,
  onFrame: (index: number, picture: string, delayMs: number, count: number) => void,
): Promise<void> {
  const gif = await openGif(bytes);
  try {
    const canvas = createCanvas(gif.width, gif.height);
    const context = contextOf(canvas);
    for (let index = 0; index < gif.frameCount; index += 1) {
      const { picture, delay } = await gif.frame(index);
      context.clearRect(0, 0, gif.width, gif.height);
      context.drawImage(picture, 0, 0);
      picture.close();
      onFrame(index, canvas.toDataURL(), delay, gif.frameCount);
    }
  } finally {
    gif.close();
  }
}
