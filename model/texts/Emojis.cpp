/*
 * Builds the markup tags that put small pictures into rich text: a tag naming a sprite, a flag tag
 * made from a nationality number, and a picture followed by an amount.
 */
#include "model/texts/Emojis.h"

#include "core/QvLog.h"

namespace model {

using Communication::CurrencyType;

std::string Emojis::GetEmoji(const std::string& name) { return "<sprite name=" + name + ">"; }

std::string Emojis::GetEmoji(CurrencyType currency) {
  switch (currency) {
    case CurrencyType::Soft: return GetEmoji("cash");
    case CurrencyType::Hard: return GetEmoji("token");
    case CurrencyType::StaminaBooster: return GetEmoji("booster");
    // Currencies without a picture leave a warning in the log, and WithAmount then shows a blank
    // and the number.
    default:
      core::QvLog::Logger()->Warning("No emoji for currency type: " + std::string(base::ToText(currency)), "Settings");
      return "";
  }
}

std::string Emojis::GetFlag(int32_t nationalityId) {
  return "<sprite=\"flags\" name=flags_" + std::to_string(nationalityId) + ">";
}

std::string Emojis::WithAmount(CurrencyType currency, int64_t amount, std::optional<int32_t> emojiSizePercents) {
  std::string emoji = GetEmoji(currency);
  // The size tag closes before the number, so only the picture is scaled.
  if (emojiSizePercents) emoji = "<size=" + std::to_string(*emojiSizePercents) + "%>" + emoji + "</size>";
  return emoji + "\u00A0" + std::to_string(amount);  // on one line
}

}  // namespace model
