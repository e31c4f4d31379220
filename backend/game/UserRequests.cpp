/*
 * Answers what a client asks about its own user: the account, name and language, the user data,
 * finished lessons, the wallet and match counts. Each function gets the Turn and the decoded
 * request, changes the account in place and returns the response. Names from both ChangeUsername
 * and UpdateUserData pass through Judge, and wallet changes all go through Add. AddUserRequests
 * ties these functions to their handler definitions.
 */
#include <algorithm>

#include "backend/game/Competitions.h"
#include "backend/game/Identity.h"
#include "backend/game/Rewards.h"
#include "base/Text.h"
#include "communication/handlers/Matches.h"
#include "communication/handlers/User.h"
#include "communication/handlers/Wallet.h"
#include "wire/messages/Tutorials.h"
#include "world/Prices.h"
#include "world/sample/Account.h"
#include "world/sample/World.h"

namespace backend {

using namespace Communication;
namespace Handlers = communication::Handlers;

namespace {

// Both limits are inclusive, so lengths 3 and 20 pass. They are held against base::Length16, not
// against name.size().
constexpr int32_t ShortestName = 3;
constexpr int32_t LongestName = 20;

SimpleResponse Succeed() { return {.status = SimpleStatus::Success}; }

// Nobody can log in to it any more, and nothing of the user is left.
SimpleResponse DeleteAccount(Turn& turn, const SimpleRequest&) {
  // The identities go first, since logins find an account by them. The Account object itself isn't
  // erased here; a brand-new career begins in it.
  turn.account.identities->socialNetworks.clear();
  AccountStore::Begin(turn.account, Career::BrandNew, turn.now);
  return Succeed();
}

// The first failing check decides: "a<" is too short, while "a<b" is long enough and fails for its
// character. Nothing is trimmed here.
ChangeUsernameResponse::Status Judge(const std::string& name) {
  using enum ChangeUsernameResponse::Status;
  const int32_t length = base::Length16(name);
  if (length < ShortestName) return UsernameTooShort;
  if (length > LongestName) return UsernameTooLong;
  // Where char is signed, the bytes of a multibyte character are negative. Without the test for >=
  // 0 they would count as control characters.
  const bool isClean =
      std::ranges::none_of(name, [](char each) { return (each >= 0 && each < ' ') || each == '<' || each == '>'; });
  return isClean ? UsernameOk : UsernameInvalidCharacters;
}

ChangeUsernameResponse ChangeUsername(Turn& turn, const ChangeUsernameRequest& request) {
  const std::string name(base::Trim(request.username));
  const auto status = Judge(name);
  if (status == ChangeUsernameResponse::Status::UsernameOk) {
    // The name lives in two records that must agree. A rejected name changes neither.
    turn.State().userInfo->name = turn.State().userData->UserName = name;
    ShowNewIdentity(turn.account);
  }
  return {.status = status};
}

SimpleResponse ChangeLanguage(Turn& turn, const ChangeLanguageRequest& request) {
  turn.account.languageCode = request.languageCode;
  return Succeed();
}

// The client keeps this record. What it can't know yet stays: a feature that it is just being told of, and who the user
// is.
UpdateUserDataResponse UpdateUserData(Turn& turn, const UpdateUserDataRequest& request) {
  // A copy, because the next lines replace the object that it comes from. The features and the
  // registration date are still needed then.
  const UserData known = *turn.State().userData;
  UserInfo& user = *turn.State().userInfo;
  if (request.userData && request.userData->ClubData) {
    // The state now holds the request's own object, so the corrections made through data also
    // reach the answer.
    UserData& data = *(turn.State().userData = request.userData);
    data.UserId = user.userId;
    data.ClubData->tripleCrowns = turn.account.season.tripleCrowns;
    // A bad name doesn't reject the update: the club data is taken, and the earlier name is
    // written back.
    if (Judge(data.UserName) == ChangeUsernameResponse::Status::UsernameOk)
      user.name = data.UserName;
    else
      data.UserName = user.name;
    // With A and B known and only B sent, the result is B, A: an update can't lock a feature
    // again.
    for (const int32_t feature : known.UnlockedFeatures)
      if (!std::ranges::count(data.UnlockedFeatures, feature)) data.UnlockedFeatures.push_back(feature);
    ShowNewIdentity(turn.account);
    // True just for an update that turns a blank date into a filled one. The new club must be
    // stored by then, since the season is built around it.
    const bool isNew = base::Trim(known.RegistrationDate).empty() && !base::Trim(data.RegistrationDate).empty();
    if (isNew) BeginFirstSeason(turn.account, turn.now);  // against clubs that don't wear his crest
  }
  return {.userData = turn.State().userData};
}

SimpleResponse FinishTutorialSteps(Turn& turn, const FinishTutorialStepRequest& request) {
  // Steps that aren't in the list are ignored, so a repeated request changes nothing.
  std::erase_if(turn.State().tutorialsProgress->nonCompletedSteps,
                [&](int32_t step) { return std::ranges::count(request.stepsFinished, step) > 0; });
  return Succeed();
}

UpdateWalletResponse UpdateWallet(Turn& turn, const UpdateWalletRequest& request) {
  // The request holds differences to add, not new balances.
  if (request.wallet) Add(turn.Wallet(), *request.wallet);
  return {.wallet = turn.State().wallet};
}

// Fills one currency and leaves the others at their defaults. A currency outside these four gives
// a default wallet.
Wallet Amount(CurrencyType currency, int64_t amount) {
  switch (currency) {
    case CurrencyType::Hard: return {.hardCurrency = amount};
    case CurrencyType::Soft: return {.softCurrency = amount};
    case CurrencyType::Goals: return {.goalsCurrency = amount};
    case CurrencyType::StaminaBooster: return {.staminaBoosterCurrency = amount};
    default: return {};
  }
}

AddCurrencyHandlerResponse AddCurrency(Turn& turn, const AddCurrencyHandlerRequest& request) {
  Add(turn.Wallet(), Amount(request.currencyType, request.amount));
  return {.wallet = turn.State().wallet};
}

SetCurrencyHandlerResponse SetCurrency(Turn& turn, const SetCurrencyHandlerRequest& request) {
  // Add knows only differences, so the balance is first emptied by the largest amount. That yields
  // exactly the requested amount as long as Add stops at zero.
  Add(turn.Wallet(), Amount(request.currencyType, -world::MostMoney));
  Add(turn.Wallet(), Amount(request.currencyType, request.amount));
  return {.wallet = turn.State().wallet};
}

EmptyMessage SetMatchesPlayed(Turn& turn, const SetMatchesPlayedRequest& request) {
  AllMatchesStats& all = *turn.State().allMatchesStats;
  // Every other type falls to the stadium matches. The chosen section may be null, and then
  // nothing is set.
  const auto& stats = request.matchType == MatchType::League            ? all.leagueMatches
                      : request.matchType == MatchType::Cup             ? all.cupMatches
                      : request.matchType == MatchType::ChampionsLeague ? all.championLeagueMatches
                      : request.matchType == MatchType::Tutorial        ? all.tutorialMatches
                                                                        : all.stadiumMatches;
  if (stats) stats->matchesPlayed = std::clamp(request.count, 0, 1'000'000);
  return {};
}

// What the analytics want to know of these is in the events themselves.
EmptyMessage TrackThroughServer(Turn&, const TrackingThroughServerRequest&) { return {}; }

}  // namespace

// The functions are local to this file, so a request is answered by one of them only if it is tied
// here.
void AddUserRequests(Requests& requests) {
  requests.On(Handlers::SuicideRequest, &DeleteAccount);
  requests.On(Handlers::ChangeUsername, &ChangeUsername);
  requests.On(Handlers::ChangeLanguage, &ChangeLanguage);
  requests.On(Handlers::UpdateUserData, &UpdateUserData);
  requests.On(Handlers::FinishTutorialStep, &FinishTutorialSteps);
  requests.On(Handlers::UpdateWallet, &UpdateWallet);
  requests.On(Handlers::AddCurrency, &AddCurrency);
  requests.On(Handlers::SetCurrency, &SetCurrency);
  requests.On(Handlers::SetMatchesPlayedHandler, &SetMatchesPlayed);
  requests.On(Handlers::TrackThroughServer, &TrackThroughServer);
}

}  // namespace backend
