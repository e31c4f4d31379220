#include "model/competitions/KeptRecaps.h"

#include "base/Text.h"
#include "model/user/UserIds.h"
#include "platform/Services.h"

namespace model {

using Communication::Bytes;

namespace {

// Preferences are texts: each half of a byte is a letter from A to P, and a point ends the season's id and each recap.
std::string ToLetters(std::span<const std::byte> bytes) {
  std::string text;
  for (const std::byte each : bytes) {
    text += char('A' + std::to_integer<int>(each >> 4));
    text += char('A' + std::to_integer<int>(each & std::byte(15)));
  }
  return text + '.';
}

}  // namespace

KeptRecaps::KeptRecaps(std::string competition, const std::string& id)
    : competition(std::move(competition)), season(ToLetters(std::as_bytes(std::span(id)))) {}

void KeptRecaps::Add(const std::shared_ptr<const Communication::Record>& recap) const {
  if (!recap) return;
  const std::string text = platform::Preferences().GetText(Key());
  platform::Preferences().SetText(
      Key(), (text.starts_with(season) ? text : season) + ToLetters(Communication::Serializer().Serialize(*recap)));
}

void KeptRecaps::Forget() const { platform::Preferences().Delete(Key()); }

std::string KeptRecaps::Key() const { return "MissedMatches_" + competition + '_' + std::to_string(MyUserId()); }

std::vector<Bytes> KeptRecaps::Read() const {
  std::vector<Bytes> recaps;
  const std::string all = platform::Preferences().GetText(Key());
  if (!all.starts_with(season)) return recaps;
  for (const std::string& text : base::Split(std::string_view(all).substr(season.size()), ".")) {
    Bytes recap;
    for (size_t i = 0; i + 1 < text.size(); i += 2)
      recap.push_back(std::byte((text[i] - 'A') << 4 | (text[i + 1] - 'A')));
    if (!recap.empty()) recaps.push_back(std::move(recap));
  }
  return recaps;
}

}  // namespace model
