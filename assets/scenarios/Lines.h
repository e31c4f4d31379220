#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>

#include "base/Exception.h"
#include "base/Text.h"

namespace scenarios {

// The lines of a table, without comments and empty ones. What goes wrong with one names it.
template <class Read>
void ForEachLine(const std::filesystem::path& table, Read read) {
  std::ifstream file(table);
  if (!file) throw base::IOException("No file " + table.string());
  int32_t number = 0;
  for (std::string line; std::getline(file, line);) {
    ++number;
    line = line.substr(0, line.find('#'));
    if (base::Trim(line).empty()) continue;
    try {
      read(line);
    } catch (const std::exception& error) {
      throw base::Exception(table.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
}

template <class Value>
Value Next(std::istringstream& words) {
  Value value;
  if (!(words >> value)) throw base::FormatException("Something is missing");
  return value;
}

}  // namespace scenarios
