#pragma once

#include <cstdint>

namespace scripting {

// A stretch of a script. Lines count from 1, columns from 0; all zero is nowhere.
struct LexLocation {
  int32_t startLine = 0;
  int32_t startColumn = 0;
  int32_t endLine = 0;
  int32_t endColumn = 0;

  bool operator==(const LexLocation&) const = default;
};

}  // namespace scripting
