#pragma once

#include <concepts>
#include <string>
#include <string_view>

#include "base/Describe.h"
#include "core/json/JsonMapper.h"
#include "core/json/JsonSerializer.h"

namespace lsp {

// Marks what the protocol lets out: the message doesn't name it while it is empty.
constexpr std::string_view Optional = core::OmittedWhenEmpty;

// Where a message takes any value, a record goes in and comes out as data.
//
//   Notification shown{.method = "textDocument/publishDiagnostics", .params = ToData(diagnostics)};
template <class Record>
core::JsonData ToData(const Record& record) {
  if constexpr (std::convertible_to<const Record&, core::JsonData>)
    return record;
  else
    return core::JsonMapper::ToObject(core::JsonMapper::ToJson(record));
}
template <class Record>
Record FromData(const core::JsonData& data) {
  if constexpr (std::same_as<Record, std::string>)
    return data.GetString();
  else
    return core::JsonMapper::ToObject<Record>(data.ToJson());
}

}  // namespace lsp
