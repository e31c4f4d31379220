/*
 * Puts the user's current name and club into the records of his account that carry their own
 * reference to them. One template walks through leagues, cups, markets and whatever they contain,
 * and replaces the references wherever the user's id is found. The id itself must therefore be
 * unchanged. AccountOwner hands the same two pieces of the account to the samples.
 */
#include "backend/game/Identity.h"

namespace backend {

using namespace Communication;

namespace {

// Holds the account's own user and club by shared pointer, so the records it visits refer to those
// very objects afterwards, not to copies.
class Introduction {
 public:
  explicit Introduction(const Account& account)
      : user(account.state->userInfo), club(account.state->userData->ClubData) {}

  template <class T>
  void In(const std::vector<std::shared_ptr<T>>& records) const {
    // The overload for a single record calls this one again for lists inside it, which is how the
    // walk descends to any depth.
    for (const auto& each : records) In(each);
  }

  // Whatever the record is, the user may stand in these.
  template <class T>
  void In(const std::shared_ptr<T>& record) const {
    // Competitions, matches or results that the account doesn't have at the moment end the walk
    // here.
    if (!record) return;
    // Each requires is decided at compile time for the record's type: a member that the type lacks
    // costs nothing. A new kind of record is reached only if the member that leads to it has a
    // line here.
    if constexpr (requires { record->userInfo, record->clubInfo; })
      if (record->userInfo && record->userInfo->userId == user->userId)
        record->userInfo = user, record->clubInfo = club;
    if constexpr (requires { record->home; }) In(record->home), In(record->away);
    if constexpr (requires { record->firstMatch; }) In(record->firstMatch), In(record->secondMatch);
    if constexpr (requires { record->match; }) In(record->match);
    if constexpr (requires { record->nextMatch; }) In(record->nextMatch);
    if constexpr (requires { record->previousMatch; }) In(record->previousMatch);
    if constexpr (requires { record->tie; }) In(record->tie);
    if constexpr (requires { record->ties; }) In(record->ties);
    if constexpr (requires { record->rounds; }) In(record->rounds);
    if constexpr (requires { record->groups; }) In(record->groups);
    if constexpr (requires { record->knockoutRounds; }) In(record->knockoutRounds);
    if constexpr (requires { record->table; }) In(record->table);
    if constexpr (requires { record->participants; }) In(record->participants);
    if constexpr (requires { record->leagueParticipants; }) In(record->leagueParticipants);
    if constexpr (requires { record->usersRecord; }) In(record->usersRecord), In(record->topParticipants);
    if constexpr (requires { record->previousLeagueResult; }) In(record->previousLeagueResult);
    if constexpr (requires { record->previousCupResult; }) In(record->previousCupResult);
    if constexpr (requires { record->previousSeasonResult; }) In(record->previousSeasonResult);
    if constexpr (requires { record->myBiddedPlayers; }) In(record->myBiddedPlayers);
    if constexpr (requires { record->auctionState; }) In(record->auctionState);
    if constexpr (requires { record->bids; }) In(record->bids);
    if constexpr (requires { record->bidder; }) In(record->bidder);
  }

 private:
  const std::shared_ptr<UserInfo> user;
  const std::shared_ptr<ClubInfo> club;
};

}  // namespace

void ShowNewIdentity(Account& account) {
  const Introduction introduce(account);
  introduce.In(account.league);
  introduce.In(account.cup);
  introduce.In(account.championsLeague);
  introduce.In(account.market);
  introduce.In(account.state->leagueInformation);
  introduce.In(account.state->cupInformation);
  introduce.In(account.state->championsLeagueInformation);
}

// An account without a club yet passes an empty ClubInfo, as the base takes a reference and not a
// pointer.
AccountOwner::AccountOwner(const Account& account)
    : SampleOwner(*account.state->userInfo,
                  account.state->userData->ClubData ? *account.state->userData->ClubData : ClubInfo()) {}

}  // namespace backend
