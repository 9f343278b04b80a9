import { contextOf, createCanvas } from './canvas';
import { GifComposer } from './gif_composer';
import { framesOfGif } from './gif_frames';
import type { Size } from './screen_pixels';
import { gifIn, sizeOfGif } from './small_picture';

const mostPixels = 16_000_000;

/** An open GIF. Its frames are whole pictures, composed as the browser shows them. */
export interface Gif extends Size {
  readonly frameCount: number;
  /** The picture has to be closed after use. */
  frame(index: number): Promise<{ picture: VideoFrame | ImageBitmap; delay: number }>;
  close(): void;
}

/** Fails when the bytes are no GIF that can be shown whole, or when a frame of it would take too much memory. */
export async function openGif(bytes: Uint8Array): Promise<Gif> {
  const data = gifIn(bytes);
  if (!data) throw new Error('The file is no GIF.');
  const size = sizeOfGif(data);
  if (!isFitting(size)) throw new Error('The GIF is too large.');
  const gif = typeof ImageDecoder === 'undefined' ? composedGif(data, size) : await decodedGif(data, size);
  if (gif.frameCount > 0) return gif;
  gif.close();
  throw new Error('The GIF holds no picture.');
}

const isFitting = ({ width, height }: Size) => width > 0 && height > 0 && width * height <= mostPixels;

async function decodedGif(data: Uint8Array<ArrayBuffer>, size: Size): Promise<Gif> {
  const decoder = new ImageDecoder({ data, type: 'image/gif', preferAnimation: true });
  try {
    // Without the first, the second may tell of no track yet.
    await decoder.tracks.ready;
    await decoder.completed;
    const { frameCount } = decoder.tracks.selectedTrack!;
    return {
      ...size,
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

/** Safari has no decoder for animations, but one for each of their pictures. */
function composedGif(data: Uint8Array<ArrayBuffer>, size: Size): Gif {
  const frames = [...framesOfGif(data)];
  if (!frames.every(isFitting)) throw new Error('The GIF is too large.');
  const composer = new GifComposer(frames, size);
  return {
    ...size,
    frameCount: frames.length,
    frame: async (index) => ({ picture: await composer.picture(index), delay: frames[index]!.delay }),
    close: () => {},
  };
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
