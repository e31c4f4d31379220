#include "model/competitions/KeptRecaps.h"

#include "base/Text.h"
#include "model/user/UserIds.h"
#include "platform/Services.h"

namespace model {

using Communication::Bytes;

// Preferences are texts: each half of a byte is a letter from A to P, and a point ends a recap.
void KeptRecaps::Add(const std::shared_ptr<const Communication::Record>& recap) const {
  if (!recap) return;
  std::string text = platform::Preferences().GetText(Key());
  for (const std::byte each : Communication::Serializer().Serialize(*recap)) {
    text += char('A' + std::to_integer<int>(each >> 4));
    text += char('A' + std::to_integer<int>(each & std::byte(15)));
  }
  platform::Preferences().SetText(Key(), text + '.');
}

void KeptRecaps::Forget() const { platform::Preferences().Delete(Key()); }

std::string KeptRecaps::Key() const { return "MissedMatches_" + competition + '_' + std::to_string(MyUserId()); }

std::vector<Bytes> KeptRecaps::Read() const {
  std::vector<Bytes> recaps;
  for (const std::string& text : base::Split(platform::Preferences().GetText(Key()), ".")) {
    Bytes recap;
    for (size_t i = 0; i + 1 < text.size(); i += 2)
      recap.push_back(std::byte((text[i] - 'A') << 4 | (text[i + 1] - 'A')));
    if (!recap.empty()) recaps.push_back(std::move(recap));
  }
  return recaps;
}

}  // namespace model
