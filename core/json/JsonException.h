#pragma once

#include "base/Exception.h"

namespace core {

// The error of all that reads, writes and maps JSON.
class JsonException : public base::Exception {
 public:
  explicit JsonException(std::string message, std::optional<base::Exception> inner = std::nullopt)
      : Exception("JsonException", std::move(message), std::move(inner)) {}
};

}  // namespace core
