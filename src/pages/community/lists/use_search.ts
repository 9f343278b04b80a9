import { useState } from 'react';

/** What the user searches for, as a search box tells it. A word whose search has ended counts no longer. */
export function useSearch() {
  const [word, setKeyword] = useState('');
  const [isSearching, setIsSearching] = useState(false);
  return { keyword: isSearching && word.trim() ? word : undefined, setKeyword, setIsSearching };
}
