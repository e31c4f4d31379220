/*
 * Draws one bid in the list of bidders: rank, club, user and the amounts offered. OnDataChanged
 * does all of it from the AuctionBidWrapper it is given, and picks one colour for the whole row by
 * place and by owner. DoBounce is for the list's owner, which calls it when a new bid has taken
 * the lead.
 */
#include "screens/transfers/BidderListItem.h"

#include "model/market/AuctionPlayerWrapper.h"
#include "model/user/UserModel.h"
#include "model/visuals/ClubEmblems.h"
#include "model/wallet/Currencies.h"
#include "platform/scene/Component.h"
#include "screens/preview/Sample.h"
#include "ui/motion/TimelineAddon.h"

namespace screens {
namespace {

// A bidder needn't have a club; his emblem then gets an empty source.
std::string EmblemOf(const model::AuctionUserWrapper& bidder) {
  return bidder.clubInfo ? model::PictureOfEmblem(bidder.clubInfo->EmblemId) : "";
}

}  // namespace

void BidderListItem::Describe(base::Description<BidderListItem>& type) {
  using Self = BidderListItem;
  type.Name("BidderListItem").Base<ListItem>();
  type.Field<&Self::FirstPositionColor>("FirstPositionColor");
  type.Field<&Self::UsersColor>("UsersColor");
  type.Field<&Self::RegularColor>("RegularColor");
  ui::SkinParts<&Self::background, &Self::teamEmblem, &Self::rankLabel, &Self::clubNameLabel, &Self::userNameLabel,
                &Self::moneyLabel, &Self::tokenLabel, &Self::tokenGroup>(type);
}

void BidderListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  const auto& user = model::UserModel::Instance().Data();
  std::vector<model::AuctionBidWrapper> bids;
  // From high to low, because position 0 stands for the highest bid.
  for (const int64_t money : {48'000, 32'500, 29'000}) {
    model::AuctionBidWrapper bid;
    bid.bidder.userInfo = Communication::New<Communication::UserInfo>({.userId = user->userId, .name = user->userName});
    bid.bidder.clubInfo = user->clubData.ToProto();
    bid.offer.emplace().money = money;
    // Taken before the bid is added, so the positions run 0, 1, 2.
    bid.positionInList = int32_t(bids.size());
    bids.push_back(bid);
  }
  SetData(Sample(bids));
}

void BidderListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& bid = ui::GetData<model::AuctionBidWrapper>(Data());
  // Binds by the order of the members, user first and then club, so it depends on how
  // AuctionUserWrapper is laid out. Either may be null.
  const auto& [user, club] = bid.bidder;
  teamEmblem->SetSource(EmblemOf(bid.bidder));
  userNameLabel->SetText(user ? model::UserModel::ShownName(user->name) : "");
  clubNameLabel->SetText(club ? club->Name : "");
  // Positions count from 0, ranks from 1.
  rankLabel->SetText(std::to_string(bid.positionInList + 1));
  // A bid without an offer is drawn with a default one.
  const auto offer = bid.offer.value_or(model::AuctionOfferWrapper());
  moneyLabel->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(offer.money));
  tokenLabel->SetText(model::CurrencyTypeExtensions::ToFormattedCurrency(offer.tokens));
  tokenGroup->SetVisibleAndIncludeInLayout(offer.tokens > 0);

  const bool isHighest = bid.positionInList == 0;
  const auto& self = model::UserModel::Instance().Data();
  const bool isMine = user && self && user->userId == self->userId;
  background->SetVisible(isHighest);
  // The first place outweighs ownership: the user's own bid gets UsersColor only from the second
  // place down.
  SetFontColor(isHighest ? FirstPositionColor : isMine ? UsersColor : RegularColor);
}

void BidderListItem::SetFontColor(ui::UiColor color) {
  for (const auto& label : {rankLabel, clubNameLabel, userNameLabel, moneyLabel, tokenLabel}) label->SetColor(color);
}

// The row needs a TimelineAddon among its components, as the result is used unchecked.
void BidderListItem::DoBounce() { GetComponent<ui::TimelineAddon>()->Start(); }

}  // namespace screens
