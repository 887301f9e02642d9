import { type ComponentType, createElement } from 'react'
import type { PageProps } from './registry.ts'

/** The pages that differ only by their table, each by its key. */
export const withTables = <Key extends string, Table>(
  Page: ComponentType<PageProps & { table: Table }>,
  tables: Record<Key, Table>,
) =>
  Object.fromEntries(
    Object.entries<Table>(tables).map(([key, table]) => [
      key,
      (props: PageProps) => createElement(Page, { ...props, table }),
    ]),
  ) as Record<Key, ComponentType<PageProps>>
