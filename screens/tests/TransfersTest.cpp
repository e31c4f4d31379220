/*
 * Checks the sliders that set a selling price or an offer, and the cards for auctions and sales.
 * The slider tests run tables of ranges through one slider and compare the amounts that come back.
 * The card tests build market data by hand, with Auction or a local lambda, and give it to one
 * card again and again, so that leftovers of the data before would show. They log in first,
 * because both data and cards look up the user or his squad.
 */
#include <gtest/gtest.h>

#include "model/squad/SquadModel.h"
#include "model/user/UserModel.h"
#include "screens/contracts/OfferSlider.h"
#include "screens/tests/ScreenWorld.h"
#include "screens/transfers/AuctionShortlistPlayerCard.h"
#include "screens/transfers/SellPlayerSlider.h"
#include "screens/transfers/SellingPlayerCard.h"

namespace screens {
namespace {

using namespace Communication;

TEST(Transfers, AskForThePriceThatTheSliderShows) {
  testing::ScreenWorld world;
  const auto slider = world.app->SceneHolder().AddChild<SellPlayerSlider>();
  // The price becomes a progress between min and max and is read back from it. 17,500 lies halfway
  // between 10,000 and 25,000, a middling chance. 127,961 gives 85,611 / 166,175, about 0.5152,
  // and the rounding of that fraction costs one coin. 90,000 is cut to the maximum. A range
  // without width still has to give its one price, and the last row doesn't fit into 32 bits.
  const struct {
    int64_t min, max, price, asked;
    SaleChance chance;
  } cases[] = {
      {10'000, 25'000, 17'500, 17'500, SaleChance::Mid},
      {42'350, 208'525, 127'961, 127'960, SaleChance::Mid},  // single precision
      {10'000, 25'000, 90'000, 25'000, SaleChance::Low},
      {10'000, 10'000, 10'000, 10'000, SaleChance::High},
      {3'000'000'000, 9'000'000'000, 3'000'000'000, 3'000'000'000, SaleChance::High},
  };
  for (const auto& each : cases) {
    slider->SetData(each.min, each.max, each.price);
    EXPECT_EQ(slider->CurrentSellingPrice(), each.asked) << each.price;
    EXPECT_EQ(SaleChanceOf(slider->Progress()), each.chance) << each.price;
  }
}

TEST(Transfers, OfferPlayersMoneyInSteps) {
  testing::ScreenWorld world;
  const auto slider = world.app->SceneHolder().AddChild<OfferSlider>();
  // Halfway from 15 to 150 is 82.5, which becomes 80 in steps of 5. A quarter of the way from
  // 1,000 to 20,000 is 5,750, which becomes 5,700. At full progress 20,080 becomes 20,000, since
  // the nearest hundred, 20,100, would be more than the maximum. The last range has no width and
  // gives 700 wherever the slider stands.
  const struct {
    OfferSlider::Range range;
    float progress;
    int64_t amount;
  } cases[] = {
      {{15, 150, 5}, 0.5f, 80},
      {{1'000, 20'000, OfferSlider::StepFor(20'000)}, 0.25f, 5'700},  // half a step goes down
      {{0, 20'080, 100}, 1, 20'000},
      {{100, 900, OfferSlider::StepFor(900)}, 0.5f, 500},  // too little for steps
      {{700, 700, 1}, 0.5f, 700},
  };
  for (const auto& each : cases) {
    // Starts at the minimum, so the amount checked comes from the progress set next.
    slider->SetData(each.range, each.range.min, each.range.min);
    slider->SetProgress(each.progress);
    EXPECT_EQ(slider->CurrentAmount(), each.amount) << each.range.max;
  }
}

// The single bid of 500 belongs to the user or to somebody with the id -5. For a winning auction
// the user must be logged in already, as his id is read here. Only active auctions get a next
// offer.
std::shared_ptr<model::AuctionPlayerWrapper> Auction(AuctionStatus status, int64_t expiresAt, bool isWinning) {
  const int64_t bidder = isWinning ? model::UserModel::Instance().Data()->userId : -5;
  const auto state = New<AuctionState>({
      .auctionId = 7,
      .bids = {New<AuctionBid>({.bidder = New<AuctionUser>({.userInfo = New<UserInfo>({.userId = bidder})}),
                                .offer = New<AuctionOffer>({.softCurrency = 500})})},
      .expiresAt = expiresAt,
      .status = status,
  });
  if (status == AuctionStatus::AUCTION_ACTIVE) state->nextOffer = New<AuctionOffer>({.softCurrency = 600});
  return std::make_shared<model::AuctionPlayerWrapper>(AuctionPlayer(
      {.auctionState = state, .playerInfo = New<TransferPlayerInfo>({.stats = New<PlayerStats>({.currentOVR = 60})})}));
}

// One card shows them all, as rows of lists do.
TEST(Transfers, ShowHowEachAuctionStandsOnTheSameCard) {
  testing::ScreenWorld world;
  world.LogIn<model::UserModel, model::SquadModel>();
  const int64_t now = platform::UtcNow().ToUnixMilliseconds();
  const auto card = world.app->SceneHolder().AddChild<AuctionShortlistPlayerCard>();
  using enum AuctionStatus;
  // Running and finished rows take turns, and the last repeats the first, so what a result has
  // hidden must come back. The active auction whose time is up counts as won although its status
  // hasn't changed yet.
  const struct {
    AuctionStatus status;
    bool isOver, isWinning;
    const char* text;  // none while one can bid
  } cases[] = {
      {AUCTION_ACTIVE, false, true, nullptr},       {AUCTION_FINISHED, true, true, "Won"},
      {AUCTION_ACTIVE, false, false, nullptr},      {AUCTION_FINISHED, true, false, "Lost"},
      {AUCTION_CANCELLED, true, true, "Cancelled"}, {AUCTION_ACTIVE, true, true, "Won"},
      {AUCTION_ACTIVE, false, true, nullptr},
  };
  for (const auto& each : cases) {
    // Over means a second ago; otherwise a minute is left, so that the auction doesn't run out
    // during the test.
    card->SetData(Auction(each.status, now + (each.isOver ? -1000 : 60'000), each.isWinning));
    EXPECT_EQ(card->GetById("bidButton")->Visible(), !each.text);
    EXPECT_EQ(card->GetById("price")->Visible(), !each.text);
    EXPECT_EQ(card->GetById("statusLabel")->Visible(), each.text != nullptr);
    // Running auctions have null here, which mustn't be compared as a C string.
    if (each.text) {
      EXPECT_EQ(card->GetById<ui::Label>("statusLabel")->Text(), each.text);
    }
  }
}

TEST(Transfers, ShowWhoWasNotSoldAsHeIsToday) {
  testing::ScreenWorld world;
  world.LogIn<model::UserModel, model::SquadModel>();
  const auto player = model::SquadModel::Instance().AllPlayers().front();
  // The sale remembers a rating of 41. A player who is still in the squad shows his present rating
  // instead; for an id that the squad doesn't know, the 41 has to do.
  const auto sale = [](const std::string& playerId) {
    return std::make_shared<model::SellingPlayerInformationWrapper>(SellingPlayerInformation(
        {.playerData = New<PlayerData>({.stats = New<PlayerStats>({.currentOVR = 41}), .playerId = playerId}),
         .currentStatus = SellingPlayerCurrentStatus::SELLING_PLAYER_FAILED}));
  };
  const auto card = world.app->SceneHolder().AddChild<SellingPlayerCard>();
  const auto rating = [&card] { return card->GetById<ui::Label>("ovrLabel")->Text(); };
  card->SetData(sale(player->playerId));
  EXPECT_EQ(rating(), std::to_string(player->Ovr()));
  card->SetData(sale("somebody who has left"));
  EXPECT_EQ(rating(), "41");
}

}  // namespace
}  // namespace screens
