#pragma once

#include <optional>
#include <string>

#include "wire/messages/Wallet.h"

namespace model {

// Small pictures inside of texts.
struct Emojis {
  static constexpr const char* Warning = "warning";
  static constexpr const char* Info = "info";
  static constexpr const char* Fans = "fans";

  static std::string GetEmoji(const std::string& name);
  static std::string GetEmoji(Communication::CurrencyType currency);  // empty for one without a picture
  static std::string GetFlag(int32_t nationalityId);

  // "[coin] 250", with the picture so many percent of the text's size.
  static std::string WithAmount(Communication::CurrencyType currency, int64_t amount,
                                std::optional<int32_t> emojiSizePercents = {});
};

}  // namespace model
