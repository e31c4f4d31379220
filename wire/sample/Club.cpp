/*
 * Provides the user, the club, the game's settings and the buffs that the sample is made of. User
 * and club come from the innermost SampleOwner alive on the calling thread, or are fixed ones if
 * there is none. So whoever builds a sample for somebody keeps a SampleOwner alive for as long as
 * the building takes.
 */
#include "wire/sample/Sections.h"
#include "wire/sample/World.h"

namespace Communication {
namespace {

// Each thread has its own, so samples built at the same time don't mix their owners.
thread_local const SampleOwner* owner = nullptr;

}  // namespace

// Remembers the owner it replaces, so that owners can be nested. They have to end in reverse order
// and on the thread that made them, as scopes do, or the pointer would be left at one that is
// gone.
SampleOwner::SampleOwner(const UserInfo& user, const ClubInfo& club)
    : user(user), club(club), before(std::exchange(owner, this)) {}
SampleOwner::~SampleOwner() { owner = before; }

namespace sample {

std::shared_ptr<UserInfo> User() {
  return New<UserInfo>(owner ? owner->user : UserInfo({.userId = 1001, .name = "You"}));
}
// Follows the owner too, and is 1001 without one.
int64_t UserId() { return User()->userId; }

std::shared_ptr<ClubInfo> Club() {
  return New<ClubInfo>(owner ? owner->club
                             : ClubInfo({.Name = "Riverside Rovers", .PrimaryColorId = 9, .EmblemId = 3}));
}

// Cards have frames for the same limits.
std::shared_ptr<BasicSettings> Settings() {
  using enum PlayerRarity;
  const auto rarities = New<PlayerRaritySettings>();
  int32_t lowest = 0;
  for (const auto& [rarity, highest] : std::initializer_list<std::pair<PlayerRarity, int32_t>>{{Bronze, 49},
                                                                                               {Silver, 59},
                                                                                               {Gold, 69},
                                                                                               {Elite, 79},
                                                                                               {Master, 89},
                                                                                               {Legendary, 99},
                                                                                               {Champion, 119},
                                                                                               {Superstar, 200}}) {
    rarities->rarityRanges.push_back(
        New<PlayerRarityRange>({.rarity = rarity, .lowerBound = lowest, .upperBound = highest}));
    // Starts each range right after the one before, so there are neither gaps nor overlaps: Bronze
    // has 0 to 49, Silver begins at 50.
    lowest = highest + 1;
  }
  return New<BasicSettings>({
      .raritySettings = rarities,
      .playerOvrSettings = New<PlayerOvrSettings>(
          {.primaryPositionBoost = 0, .secondaryPositionBoost = -2, .unacceptablePositionPunishment = 15}),
      .matchAISettings = New<MatchAISettings>(),
      .matchSettings = New<MatchSettings>({.riggedStadiumMatchesCount = 3}),
  });
}

// The key and the list name the same country: 3 gives "country_3" and {3}.
std::shared_ptr<BuffInformation> BuffFor(int32_t nationality) {
  return New<BuffInformation>({.buffType = BuffType::BUFF_NATIONALITY,
                               .buffKey = "country_" + std::to_string(nationality),
                               .buffValue = 3,
                               .nationalities = {nationality}});
}
std::shared_ptr<BuffInformation> Buff() { return BuffFor(3); }

}  // namespace sample
}  // namespace Communication
