/*
 * Puts names into capitals, either by the rules of one language or by the general ones.
 */
#include "model/texts/Capitals.h"

#include "base/Text.h"
#include "content/text/LanguageInfo.h"
#include "content/text/LocalizationStringExtensions.h"
#include "model/user/UserModel.h"

namespace model {

std::string InCapitals(std::string_view name, int32_t nationality) {
  // The id of Turkey in the table of CountryInfo.cpp; the two have to agree.
  constexpr int32_t Turkey = 118;
  return nationality == Turkey ? content::ToUpper(name, content::LanguageInfo::Turkish.code) : base::ToUpper(name);
}

std::string InCapitals(std::string_view name) {
  const auto& me = UserModel::Instance().Data();
  // Without user data, each name counts as somebody else's.
  const bool isOwn = me && (name == me->userName || name == me->clubData.name);
  return isOwn ? content::ToUpper(name) : base::ToUpper(name);
}

}  // namespace model
