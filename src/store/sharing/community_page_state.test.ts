/*
 * Deletes a shared work through a mocked cloud call and checks what the page state holds
 * afterwards: the page number after a success, the list and the toast after a refusal. Each test
 * builds its own page state.
 */
import { expect, test, vi } from 'vitest';
import { BitImageApi } from '../../cloud';
import { toastRequests } from '../../driver_link';
import { createState_CommunitySharingPage, type SharedItem } from './community_page_state';

const item = { image: { bit_image: { id: 7, company: 'plx-web' } } } as SharedItem;

test.each([
  { what: 'its last work leads back one page', turnsPage: false, endsAt: 2 },
  { what: 'a page that is being loaded stays', turnsPage: true, endsAt: 4 },
])('after a deletion $what', async ({ turnsPage, endsAt }) => {
  const page = createState_CommunitySharingPage();
  Object.assign(page, { currentPage: 3, sharedDataList: [item] });
  // Turning the page inside the mocked call puts the change between the request and its answer, so
  // the handler finds the list already empty and leaves page 4 alone. Without the turn, the only
  // item goes and 3 becomes 2.
  vi.spyOn(BitImageApi, 'deleteBitImage').mockImplementation(async () => {
    if (turnsPage) Object.assign(page, { currentPage: 4, sharedDataList: [] });
    return { errCode: 0 };
  });
  await page.handleDeleteMyShareItem(7);
  expect(page.currentPage).toBe(endsAt);
});

test('a work that the server refuses to delete stays, whatever number the refusal has, and its words are told', async () => {
  const page = createState_CommunitySharingPage();
  page.sharedDataList = [item];
  const told = vi.fn();
  toastRequests.subscribe(told);
  const response = { status: 200, body: { code: 3 } };
  vi.spyOn(BitImageApi, 'deleteBitImage').mockResolvedValue({ errCode: -1, errMsg: 'locked', response });
  await page.handleDeleteMyShareItem(7);
  expect(page.sharedDataList).toEqual([item]);
  expect(told.mock.calls).toEqual([[{ type: 'error', message: 'locked' }]]);
});
