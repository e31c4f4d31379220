#include "model/competitions/KeptRecaps.h"

#include "base/Text.h"
#include "model/user/UserIds.h"
#include "platform/Services.h"
#include "wire/Letters.h"

namespace model {

using Communication::Bytes;
using Communication::ToLetters;

// A point ends the season's id and each recap.
KeptRecaps::KeptRecaps(std::string competition, const std::string& id)
    : competition(std::move(competition)), season(ToLetters(std::as_bytes(std::span(id))) + '.') {}

void KeptRecaps::Add(const std::shared_ptr<const Communication::Record>& recap) const {
  if (!recap) return;
  const std::string text = platform::Preferences().GetText(Key());
  platform::Preferences().SetText(Key(), (text.starts_with(season) ? text : season) +
                                             ToLetters(Communication::Serializer().Serialize(*recap)) + '.');
}

void KeptRecaps::Forget() const { platform::Preferences().Delete(Key()); }

std::string KeptRecaps::Key() const { return "MissedMatches_" + competition + '_' + std::to_string(MyUserId()); }

std::vector<Bytes> KeptRecaps::Read() const {
  std::vector<Bytes> recaps;
  const std::string all = platform::Preferences().GetText(Key());
  if (!all.starts_with(season)) return recaps;
  for (const std::string& text : base::Split(std::string_view(all).substr(season.size()), ".")) {
    Bytes recap = Communication::FromLetters(text);
    if (!recap.empty()) recaps.push_back(std::move(recap));
  }
  return recaps;
}

}  // namespace model
