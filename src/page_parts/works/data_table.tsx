/*
 * Draws rows of works in a grid with a pager below, behind a boundary for errors thrown while
 * drawing. Either all rows are given and the table cuts out the page itself, or
 * currentPageFromServer is set and the rows are shown as they come. A chosen page is checked,
 * stored, and then reported through onPageChange. Column widths are derived from both the wanted
 * width and the title.
 */
import { type CSSProperties, type ReactNode, useEffect, useMemo, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { LoadingOverlay, textWidth, UserDataGrid, useFrameRefresh } from '../../ui_kit';
import { type DataTableColumn, validateDataTableProps } from './check_table';
import { DataTableErrorBoundary } from './data_table_error_boundary';
import { NoData } from './no_data';
import { Pager } from './pager';
import { useErrorHandler } from './use_error_handler';
import './data_table.css';

export interface DataTableProps<Row extends object> {
  columns: DataTableColumn<Row>[];
  /** All rows, or those of the current page where the server cuts them. */
  dataSource: Row[];
  /** Tells rows apart when their places change. */
  idOf?: (row: Row) => string;
  pageSize?: number;
  style?: CSSProperties;
  headerStyle?: CSSProperties;
  rowStyle?: CSSProperties;
  onPageChange?: (page: number) => void;
  totalPagesFromServer?: number;
  /**
   * Pages count from 1. Once this is set, dataSource is taken for that single page and not cut
   * again.
   */
  currentPageFromServer?: number;
  /** Whether rows are on their way. Without it, any request to the cloud counts. */
  isWaiting?: boolean;
  /** Why there are no rows. */
  failure?: string | undefined;
  onRetry?: () => void;
}

/**
 * Also the one page size at which the rows are marked "high" for the stylesheet.
 */
const usualPageSize = 6;

/** The paged table of every list of works. */
export function DataTableWithBoundary<Row extends object>(props: DataTableProps<Row>) {
  useFrameRefresh();
  return (
    <DataTableErrorBoundary onRetry={props.onRetry}>
      <DataTable {...props} />
    </DataTableErrorBoundary>
  );
}

function DataTable<Row extends object>(props: DataTableProps<Row>) {
  const { columns, dataSource, idOf, pageSize = usualPageSize, onPageChange } = props;
  const { totalPagesFromServer, currentPageFromServer } = props;
  // Runs while drawing, before any row is read, and again only when either array is replaced by
  // another.
  useMemo(() => validateDataTableProps(dataSource, columns), [dataSource, columns]);

  const [chosenPage, setPage] = useState(currentPageFromServer || 1);
  useEffect(() => {
    if (currentPageFromServer) setPage(currentPageFromServer);
  }, [currentPageFromServer]);
  // A missing or zero total falls back to the rows at hand: 13 rows by 6 make 3 pages.
  const pageCount = totalPagesFromServer || Math.ceil(dataSource.length / pageSize);
  // The list may shrink under the chosen page: on page 3, when 13 rows become 12, page 2 is shown.
  // An empty list still has page 1.
  const page = Math.min(chosenPage, Math.max(pageCount, 1));
  // Stores the lowered page, so that the table does not jump back once the list grows again.
  useEffect(() => setPage(page), [page]);

  const { safeExecute } = useErrorHandler();
  // Both checks come before the state changes, so a page out of range reaches neither the state
  // nor the caller.
  const goTo = safeExecute((next: number) => {
    if (!Number.isInteger(next) || next < 1) throw new Error(`无效的页码: ${next}`);
    if (next > pageCount) throw new Error(`页码 ${next} 超出最大页数 ${pageCount}`);
    setPage(next);
    onPageChange?.(next);
  }, undefined);

  const { isWaiting = appStore.isWaitingServerResponse } = props;
  // Page 3 of 6 rows each starts at row 12, counted from 0.
  const first = currentPageFromServer ? 0 : (page - 1) * pageSize;
  const rows = currentPageFromServer ? dataSource : dataSource.slice(first, first + pageSize);
  const tracks = columns.map(trackOf);
  return (
    <div className="works-table">
      {dataSource.length === 0 && !isWaiting ? (
        <NoData {...props} />
      ) : (
        <div className="works-table-body" style={props.style}>
          <div className="works-table-header" style={props.headerStyle}>
            <UserDataGrid columns={tracks}>
              {columns.map(({ key, title }) => (
                <span className="works-table-title" key={key} title={title}>
                  {title}
                </span>
              ))}
            </UserDataGrid>
          </div>
          <div className="works-table-rows" data-size={pageSize === usualPageSize ? 'high' : undefined}>
            {rows.map((row, place) => (
              <div className="works-table-row" key={idOf?.(row) ?? place} style={props.rowStyle}>
                <UserDataGrid columns={tracks}>
                  {columns.map((column) => (
                    <div className="works-table-cell" key={column.key}>
                      {cellOf(column, row)}
                    </div>
                  ))}
                </UserDataGrid>
              </div>
            ))}
          </div>
          {isWaiting && (
            <div className="works-table-waiting">
              <LoadingOverlay />
              <span>{getStrings().请稍候 || '请稍候'}</span>
            </div>
          )}
        </div>
      )}
      <Pager
        page={page}
        pageCount={pageCount}
        isHidden={dataSource.length === 0 && pageCount <= 1}
        onChoose={goTo}
      />
    </div>
  );
}

/** as in the stylesheet, and a little for their weight */
const titleSize = 'clamp(13.5px, 0.83vw, 14.5px)';

/** Each column has at least the room that the longest word of its title needs: some languages have long ones. */
function trackOf({ title = '', width }: Pick<DataTableColumn<object>, 'title' | 'width'>) {
  // Breaks at spaces and before each East Asian character, as lines may wrap there: "Key 宏名" gives
  // "Key", "宏" and "名".
  const words = title.split(/\s|(?=[\u3000-\u9fff\uac00-\ud7af])/);
  const least = `${Math.max(...words.map(textWidth)).toFixed(2)} * ${titleSize}`;
  // "minmax(80px, 2fr)" gives 80px and 2fr, and "1fr" gives 0px and 1fr. A plain "80px" does not
  // match and leaves no share.
  const [, ownLeast = '0px', share] = /^(?:minmax\((\w+), )?([\d.]+fr)\)?$/.exec(width) ?? [];
  // CSS max() takes no fr unit, so a share stays outside it as the upper end of minmax.
  return { width: share ? `minmax(max(${least}, ${ownLeast}), ${share})` : `max(${least}, ${width})` };
}

/** One bad work must not hide the others. */
function cellOf<Row extends object>({ key, render }: DataTableColumn<Row>, row: Row): ReactNode {
  const value = (row as Record<string, unknown>)[key];
  // Catches only what the render function itself throws; components in its result are drawn later
  // by React, outside this block.
  try {
    return render ? render(value, row) : (value as ReactNode);
  } catch {
    return <LoadingOverlay />;
  }
}
