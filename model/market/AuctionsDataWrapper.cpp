/*
 * Holds the transfer lists: players at auction, those the user has bid on, scout players, and the
 * user's own sales split by status. The object starts either from the login response, with the
 * user's bids and two sales counts, or from a full transfer list, which sets knowsSales. After
 * that, single updates replace states and move entries from one list to another. Once the sales
 * are known, both counts follow from the sizes of the lists.
 */
#include "model/market/AuctionsDataWrapper.h"

#include <algorithm>

#include "core/QvLog.h"
#include "core/QvTime.h"
#include "core/helpers/ListExtensions.h"
#include "model/market/AuctionsModel.h"
#include "model/squad/PlayerDataWrapper.h"
#include "model/squad/SquadModel.h"
#include "model/squad/WrapPlayer.h"
#include "model/tutorials/TutorialModel.h"
#include "wire/messages/Login.h"

namespace model {

using enum Communication::SellingPlayerCurrentStatus;

namespace {

// Skips null records, so the result can be shorter than the input, and the code that walks these
// lists needs no null checks on entries.
template <class Wrapper, class Record>
std::vector<std::shared_ptr<Wrapper>> Wrap(const std::vector<std::shared_ptr<Record>>& records) {
  std::vector<std::shared_ptr<Wrapper>> wrapped;
  wrapped.reserve(records.size());
  for (const auto& record : records)
    if (record) wrapped.push_back(std::make_shared<Wrapper>(*record));
  return wrapped;
}

// A player without a state matches no auction.
auto HasAuction(int64_t auctionId) {
  return [auctionId](const std::shared_ptr<AuctionPlayerWrapper>& player) {
    return player->auctionState && player->auctionState->auctionId == auctionId;
  };
}

// Keeps a reference to the id, so the string must outlive the returned test.
auto HasId(const std::string& playerId) {
  return [&playerId](const std::shared_ptr<SellingPlayerInformationWrapper>& sale) {
    return sale->PlayerId() == playerId;
  };
}

// Turns the buffed player with the highest OVR to the front while the others keep their order:
// with C best, A B C D becomes C A B D. On a tie the earlier one wins. Without a buffed player
// best stays at the first, and the rotation changes nothing.
void MoveBestBuffedPlayerToFront(std::vector<std::shared_ptr<AuctionPlayerWrapper>>& players) {
  auto best = players.begin();
  int32_t bestOvr = 0;
  for (auto each = players.begin(); each != players.end(); ++each) {
    if (!(*each)->playerData->IsBuffed() || (*each)->playerData->OVR() <= bestOvr) continue;
    best = each;
    bestOvr = (*each)->playerData->OVR();
  }
  if (best != players.end()) std::rotate(players.begin(), best, best + 1);
}

}  // namespace

std::shared_ptr<Communication::ScoutPrice> ScoutPriceWrapper::ToProto() const {
  return Communication::New<Communication::ScoutPrice>({.hardCurrency = hardCurrency, .softCurrency = softCurrency});
}

ScoutPlayerWrapper::ScoutPlayerWrapper(const Communication::ScoutPlayer& player)
    : scoutId(player.scoutOfferId),
      playerData(std::make_shared<TransferPlayerInfoWrapper>(player.playerInfo ? *player.playerInfo
                                                                               : Communication::TransferPlayerInfo())),
      isBought(player.isBought) {
  if (player.price)
    scoutPrice = {.hardCurrency = player.price->hardCurrency, .softCurrency = player.price->softCurrency};
}

SellingPlayerInformationWrapper::SellingPlayerInformationWrapper(const Communication::SellingPlayerInformation& sale)
    : playerData(WrapPlayer(sale.playerData ? sale.playerData : Communication::New<Communication::PlayerData>())),
      playerCurrentStatus(sale.currentStatus),
      expirationTime(base::DateTime::FromUnixMilliseconds(sale.expiresAt)),
      startingPrice(sale.startingPrice),
      soldPrice(sale.soldPrice) {}

std::string SellingPlayerInformationWrapper::PlayerId() const { return playerData ? playerData->playerId : ""; }

// Prefers the squad's object for this id and falls back on the data that came with the sale when
// the squad has no such player.
std::shared_ptr<PlayerDataWrapper> SellingPlayerInformationWrapper::Player() const {
  const auto player = SquadModel::Instance().GetPlayer(PlayerId());
  return player ? player : playerData;
}

AuctionsDataWrapper::AuctionsDataWrapper(const Communication::CleanLoginResponse& loginResponse)
    : myBiddedPlayers(Wrap<AuctionPlayerWrapper>(loginResponse.myBiddedPlayers)),
      failedSalesCount(loginResponse.failedSalesCount),
      successfulSalesCount(loginResponse.successfulSalesCount) {}

AuctionsDataWrapper::AuctionsDataWrapper(const Communication::GetTransfersResponse& auctionsList,
                                         bool forceBestBuffedPlayerInFirstPlace)
    : auctionPlayers(Wrap<AuctionPlayerWrapper>(auctionsList.players)),
      myBiddedPlayers(Wrap<AuctionPlayerWrapper>(auctionsList.myBiddedPlayers)),
      scoutPlayers(Wrap<ScoutPlayerWrapper>(auctionsList.scoutPlayers)),
      knowsSales(true),
      expirationTime(base::DateTime::FromUnixMilliseconds(auctionsList.expiresAt)) {
  // The initialisers have filled myBiddedPlayers already, so players the user has bid on can be
  // dropped here and show up in one list instead of two.
  std::erase_if(auctionPlayers, [this](const auto& player) {
    return std::ranges::count(myBiddedPlayers, player->PlayerId(), &AuctionPlayerWrapper::PlayerId) > 0;
  });
  // Done after the removal, so that the player moved to the front is one who stays in the list.
  if (forceBestBuffedPlayerInFirstPlace) MoveBestBuffedPlayerToFront(auctionPlayers);

  for (const auto& sale : Wrap<SellingPlayerInformationWrapper>(auctionsList.sellingPlayerInformation)) {
    if (sale->playerCurrentStatus == SELLING_PLAYER_ON_SALE) sellingPlayers.push_back(sale);
    if (sale->playerCurrentStatus == SELLING_PLAYER_SOLD) soldPlayers.push_back(sale);
    if (sale->playerCurrentStatus == SELLING_PLAYER_FAILED) failedToSellPlayers.push_back(sale);
  }
  CountSales();
}

base::DateTime AuctionsDataWrapper::ExpirationTime() const {
  // Until the tutorial is finished the end is counted from now at each call, so it stays equally
  // far away and the list doesn't run out.
  if (TutorialModel::Instance().IsFinished(TutorialType::TransferCenter)) return expirationTime;
  return core::QvTime::UtcNow() + base::TimeSpan::FromSeconds(TutorialSettings::I().auctionTutorialBidDuration);
}

std::shared_ptr<AuctionPlayerWrapper> AuctionsDataWrapper::GetAuctionPlayer(int64_t auctionId) const {
  for (const auto* list : {&myBiddedPlayers, &auctionPlayers})
    if (const auto found = std::ranges::find_if(*list, HasAuction(auctionId)); found != list->end()) return *found;
  return nullptr;
}

std::shared_ptr<AuctionStateWrapper> AuctionsDataWrapper::GetAuctionState(int64_t auctionId) const {
  const auto player = GetAuctionPlayer(auctionId);
  return player ? player->auctionState : nullptr;
}

std::shared_ptr<SellingPlayerInformationWrapper> AuctionsDataWrapper::GetSellingPlayer(
    const std::string& playerId) const {
  return core::Find(sellingPlayers, HasId(playerId));
}

bool AuctionsDataWrapper::IsFailedToSellPlayer(const std::string& playerId) const {
  return std::ranges::any_of(failedToSellPlayers, HasId(playerId));
}

void AuctionsDataWrapper::UpdateAuctionState(const Communication::AuctionState& state, bool bidded) {
  const auto isMeant = HasAuction(state.auctionId);
  for (const auto* list : {&auctionPlayers, &myBiddedPlayers})
    for (const auto& player : *list)
      if (isMeant(player)) player->UpdateAuctionState(state);
  // The state is up to date by now; what remains is to move the player on the user's first bid. On
  // a later bid he is in myBiddedPlayers already, and the method ends here.
  if (!bidded || std::ranges::any_of(myBiddedPlayers, isMeant)) return;
  const auto found = std::ranges::find_if(auctionPlayers, isMeant);
  if (found == auctionPlayers.end()) return;
  // The same wrapper goes into the other list, so whoever holds it keeps seeing updates. This has
  // to come before the erase, which makes found invalid.
  myBiddedPlayers.push_back(*found);
  auctionPlayers.erase(found);
}

void AuctionsDataWrapper::UpdateSoldScoutPlayer(int64_t scoutId) {
  const auto found = std::ranges::find(scoutPlayers, scoutId, [](const auto& player) { return player->scoutId; });
  if (found != scoutPlayers.end()) (*found)->MarkAsBought();
}

void AuctionsDataWrapper::UpdateSellingPlayerInfo(const Communication::SellingPlayerInformation& playerInfo) {
  if (!knowsSales) {  // the next list brings them; until then the counts are all that is known
    // Each comparison adds 1 if it holds and 0 if not, so an update raises at most one count.
    failedSalesCount += playerInfo.currentStatus == SELLING_PLAYER_FAILED;
    successfulSalesCount += playerInfo.currentStatus == SELLING_PLAYER_SOLD;
    return;
  }
  const auto sale = std::make_shared<SellingPlayerInformationWrapper>(playerInfo);
  const std::string playerId = sale->PlayerId();
  // Swaps the entry in place, so its position in the list stays; false means that there was none.
  const auto replaceIn = [&](List<SellingPlayerInformationWrapper>& list) {
    const auto found = std::ranges::find_if(list, HasId(playerId));
    if (found == list.end()) return false;
    *found = sale;
    return true;
  };
  // Takes the player off sale and adds him to the list of the outcome. If he wasn't on sale, an
  // entry already there is replaced, so a SOLD message that comes twice leaves one entry and adds
  // 1 to the count, not 2.
  const auto endIn = [&](List<SellingPlayerInformationWrapper>& list) {
    if (std::erase_if(sellingPlayers, HasId(playerId)) == 0) return replaceIn(list);
    list.push_back(sale);
    return true;
  };
  const auto status = base::ToText(playerInfo.currentStatus);
  bool isKnown = false;
  switch (playerInfo.currentStatus) {
    case SELLING_PLAYER_FAILED: isKnown = endIn(failedToSellPlayers); break;
    case SELLING_PLAYER_SOLD: isKnown = endIn(soldPlayers); break;
    case SELLING_PLAYER_ON_SALE: isKnown = replaceIn(sellingPlayers); break;
    default:
      core::QvLog::Error("Player " + playerId + " updated with " + status + " status!", "Models");
      return CountSales();
  }
  if (!isKnown) core::QvLog::Error("Player " + playerId + " on " + status + ", but not in the list", "Models");
  CountSales();
}

// Sets the counts from the lists instead of adding to them, so repeated updates can't make them
// drift.
void AuctionsDataWrapper::CountSales() {
  failedSalesCount = int32_t(failedToSellPlayers.size());
  successfulSalesCount = int32_t(soldPlayers.size());
}

// The count drops together with a found entry, so an unknown id changes nothing.
void AuctionsDataWrapper::RemoveSoldPlayer(const std::string& playerId) {
  const auto found = std::ranges::find_if(soldPlayers, HasId(playerId));
  if (found == soldPlayers.end()) return;
  soldPlayers.erase(found);
  --successfulSalesCount;
}

void AuctionsDataWrapper::RemoveFailedToSellPlayer(const std::string& playerId) {
  const auto found = std::ranges::find_if(failedToSellPlayers, HasId(playerId));
  if (found == failedToSellPlayers.end()) return;
  failedToSellPlayers.erase(found);
  --failedSalesCount;
}

}  // namespace model
