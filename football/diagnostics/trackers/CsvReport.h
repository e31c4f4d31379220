#pragma once

#include <string>
#include <vector>

#include "base/EnumNames.h"
#include "base/Text.h"
#include "football/diagnostics/trackers/StatTrackerDiagnosticSystem.h"

namespace football {

// One line of a report, and the names of its columns. Rows fill it with all that they have:
//
//   void AddColumns(CsvLine& line) const { line("PlayerId", playerId)("IsSuccess", isSuccess); }
class CsvLine {
 public:
  CsvLine& operator()(std::string_view name, const std::string& value) {
    names.emplace_back(name);
    values.push_back(value);
    return *this;
  }
  CsvLine& operator()(std::string_view name, bool value) {
    return (*this)(name, std::string(value ? "True" : "False"));
  }
  CsvLine& operator()(std::string_view name, int32_t value) { return (*this)(name, std::to_string(value)); }
  CsvLine& operator()(std::string_view name, float value) { return (*this)(name, ToShortText(value)); }
  template <base::NamedEnum Enum>
  CsvLine& operator()(std::string_view name, Enum value) {
    return (*this)(name, base::ToText(value));
  }
  // In three columns, whose names end with X, Y and Z.
  CsvLine& operator()(const std::string& name, Vector3 position) {
    return (*this)(name + "X", position.x)(name + "Y", position.y)(name + "Z", position.z);
  }

  std::string Header() const { return base::Join(names, ",") + "\n"; }
  std::string Data() const { return base::Join(values, ",") + "\n"; }

 private:
  static std::string ToShortText(float value);  // of seven digits: 0.3333333, 1E-05

  std::vector<std::string> names;
  std::vector<std::string> values;
};

// Writes a line for each row that it has collected, below the names of the columns.
template <class Row>
class CSVStatTrackerDiagnosticSystem : public StatTrackerDiagnosticSystem {
 public:
  using StatTrackerDiagnosticSystem::StatTrackerDiagnosticSystem;

  const std::vector<Row>& CollectedData() const { return collectedData; }

 protected:
  std::string Serialize() override {
    CsvLine names;
    Row().AddColumns(names);
    std::string report = names.Header();
    for (const Row& row : collectedData) {
      CsvLine line;
      row.AddColumns(line);
      report += line.Data();
    }
    return report;
  }

  std::vector<Row> collectedData;
};

// Where everybody is, in one column: "0.50#0.50|0.25#0.71".
std::string GetPositionSnapshot(const FootballMatchContext& match);

}  // namespace football
