/*
 * Says whose account the samples describe. While a SampleOwner lives, User and Club give copies of
 * its data on that thread; otherwise they give a default pair. TeamsWithUser puts this user at
 * index 0.
 */
#include "world/Calendar.h"
#include "world/Clubs.h"
#include "world/Divisions.h"
#include "world/sample/Sections.h"
#include "world/sample/World.h"

namespace Communication {
namespace {

thread_local const SampleOwner* owner = nullptr;

}  // namespace

SampleOwner::SampleOwner(const UserInfo& user, const ClubInfo& club)
    : user(user), club(club), before(std::exchange(owner, this)) {}
// Owners nest, so they must end in reverse order, on the thread that made them.
SampleOwner::~SampleOwner() { owner = before; }

namespace sample {

std::shared_ptr<UserInfo> User() {
  return New<UserInfo>(owner ? owner->user : UserInfo({.userId = 1001, .name = "You"}));
}
int64_t UserId() { return User()->userId; }

std::shared_ptr<ClubInfo> Club() {
  return New<ClubInfo>(owner ? owner->club
                             : ClubInfo({.Name = "Riverside Rovers", .PrimaryColorId = 9, .EmblemId = 3}));
}

std::vector<world::Team> TeamsWithUser() {
  auto teams = world::Teams();
  teams.insert(teams.begin(), {.user = User(), .club = Club(), .ovr = 64, .isBuffed = true});
  return teams;
}

std::shared_ptr<DivisionInfo> Division() { return world::Divisions().at(1); }

// The current round ends 14 hours from now, the next one a Day later.
int64_t EndOfRound(int32_t round, int64_t now) { return now + 14 * world::Hour + (round - CurrentRound) * world::Day; }

}  // namespace sample
}  // namespace Communication
