#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "base/Text.h"

namespace football {

// Writes records as a table for the log, a line each and an empty one at the end:
//
//   AppendTable(text, contacts)
//       .AddColumn("Player ID", [](const Contact& contact) { return std::to_string(contact.player.id); })
//       .AddColumn("Time", [](const Contact& contact) { return base::ToFixed(contact.time, 2); })
//       .Finish();
//
// Cells are filled up with two spaces for each missing character, which is how wide a letter is where this is read.
template <class Item>
class TablePrettyPrinter {
 public:
  using PrintMethod = std::function<std::string(const Item&)>;

  // Both outlive it.
  TablePrettyPrinter(std::string& text, std::span<const Item> items) : text(text), items(items) {}

  TablePrettyPrinter& AddColumn(std::string columnName, PrintMethod printMethod) {
    columns.push_back({std::move(columnName), std::move(printMethod), {}, 0});
    return *this;
  }

  void Finish() {
    for (Column& column : columns) {
      column.width = base::Length16(column.name);
      for (const Item& item : items)
        column.width = std::max(column.width, base::Length16(column.cells.emplace_back(column.print(item))));
    }
    AppendLine([](const Column& column) -> const std::string& { return column.name; });
    for (size_t i = 0; i < items.size(); ++i)
      AppendLine([i](const Column& column) -> const std::string& { return column.cells[i]; });
    text += "\n";
  }

 private:
  struct Column {
    std::string name;
    PrintMethod print;
    std::vector<std::string> cells;
    int32_t width;
  };

  template <class CellOf>
  void AppendLine(CellOf cellOf) {
    for (size_t i = 0; i < columns.size(); ++i) {
      const std::string& cell = cellOf(columns[i]);
      text += (i ? "   " : "") + cell + std::string(2 * size_t(columns[i].width - base::Length16(cell)), ' ');
    }
    text += "\n";
  }

  std::string& text;
  std::span<const Item> items;
  std::vector<Column> columns;
};

template <class Items>
auto AppendTable(std::string& text, const Items& items) {
  return TablePrettyPrinter<typename Items::value_type>(text, items);
}

}  // namespace football
