#pragma once

#include <string>
#include <string_view>

namespace model {

// Texts of the first tutorials and of the short messages in matches. They are the same in every language.
class PrototypeLocalizationModel {
 public:
  static const std::string& GetText(std::string_view key);  // throws for a key that has none
};

}  // namespace model
