import type { ToldRequest, WJ } from '../../store';
import { serveRequest } from '../serve_request';

/** `reason` is what the state of the screen tells of a failure. */
export function serveScreenRequest(
  wj: WJ,
  request: ToldRequest,
  reason: string,
  perform: () => Promise<boolean>,
): Promise<void> {
  return serveRequest(wj, request, async () => {
    const screen = wj.屏幕设置;
    screen.state = { progress: 0, errMsg: '' };
    let isDone = false;
    try {
      isDone = await perform();
    } finally {
      if (!isDone) screen.state = { progress: 0, errMsg: reason };
    }
    return isDone;
  });
}
