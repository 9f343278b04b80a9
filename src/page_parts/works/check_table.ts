import type { ReactNode } from 'react';

export interface DataTableColumn<Row> {
  /** The field of the row that the column shows. */
  key: string;
  title?: string;
  /** A track size of the grid, such as "80px" or "1fr". */
  width: string;
  render?: (value: unknown, row: Row) => ReactNode;
}

/** Throws for rows and columns that no table could show: they may come from outside. */
export function validateDataTableProps(dataSource: unknown, columns: readonly unknown[]): void {
  if (!Array.isArray(dataSource)) {
    throw new Error(`DataTable: dataSource 必须是数组，当前类型为: ${typeof dataSource}`);
  }
  for (const [index, column] of columns.entries()) {
    const { key, title, render } = (column ?? {}) as Record<string, unknown>;
    const place = `DataTable: column[${index}]`;
    if (typeof key !== 'string' || !key.trim()) throw new Error(`${place} 必须有有效的 key 属性`);
    if (title && typeof title !== 'string') throw new Error(`${place}.title 必须是字符串类型`);
    if (render && typeof render !== 'function') throw new Error(`${place}.render 必须是函数类型`);
  }
  for (const [index, row] of dataSource.entries()) {
    const place = `DataTable: dataSource[${index}]`;
    if (row === undefined || row === null) throw new Error(`${place} 不能为 null 或 undefined`);
    if (typeof row !== 'object') throw new Error(`${place} 必须是对象，当前类型为: ${typeof row}`);
  }
}
