#include <gmock/gmock.h>

#include "communication/session/Handlers.h"
#include "content/tests/ContentWorld.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/packs/PackModel.h"
#include "model/packs/PackOpeningData.h"
#include "model/rewards/RewardWrappers.h"
#include "model/squad/PlayerDataWrapper.h"
#include "model/training/TrainingWrappers.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "platform/frame/Clock.h"

namespace model {
namespace {

using namespace Communication;
using enum PackState;

struct PackTest : testing::Test {
  PackTest() { communication::Handlers::Register(); }
  ~PackTest() override { communication::Session::ClearSessionFactory(); }

  // Their times are seconds from now.
  static std::shared_ptr<PackData> Slot(PackState state, int64_t seconds, int32_t goals = 0) {
    const int64_t now = platform::UtcNow().ToUnixMilliseconds();
    return New<PackData>({.state = state,
                          .unlockedAt = now + 1000 * seconds,
                          .packInfo = New<PackInfo>({.additionalCondition = goals})});
  }
  std::vector<PackState> TickAndSee(PackModelDataWrapper::Slots PackModelDataWrapper::*slots) {
    packs.OnTick();
    std::vector<PackState> states;
    for (const auto& slot : (*packs.Data()).*slots) states.push_back(slot->state);
    return states;
  }

  content::ContentWorld world;
  PackModel& packs = PackModel::Instance();
};

TEST_F(PackTest, ReadiesOneFreePackAtATime) {
  packs.OnTick();  // before there are any
  packs.UpdateData(
      New<PackModelData>({.FreePacks = {Slot(Opening, -1), Slot(Opening, -1), Slot(Opening, 99), Slot(Opening, -1)}}));
  EXPECT_EQ(TickAndSee(&PackModelDataWrapper::freePacks), (std::vector{Ready, Opening, Opening, Opening}));
  EXPECT_EQ(TickAndSee(&PackModelDataWrapper::freePacks), (std::vector{Ready, Ready, Opening, Opening}));
  EXPECT_EQ(TickAndSee(&PackModelDataWrapper::freePacks), (std::vector{Ready, Ready, Opening, Opening}));
  EXPECT_EQ(packs.GetNumberOfFreePacksReady(), 2);
}

TEST_F(PackTest, ReadiesGoalPacksThatTheGoalsPayFor) {
  WalletModel::Instance().UpdateWallet(New<Wallet>({.goalsCurrency = 15}));
  packs.UpdateData(
      New<PackModelData>({.GoalPacks = {Slot(Locked, -1, 10), Slot(Opening, 99, 10), Slot(Locked, 99, 0)}}));
  EXPECT_EQ(TickAndSee(&PackModelDataWrapper::goalPacks), (std::vector{Ready, Opening, Locked}));
  EXPECT_EQ(TickAndSee(&PackModelDataWrapper::goalPacks), (std::vector{Ready, Ready, Locked}));
}

TEST_F(PackTest, EndsAnOpeningThatNobodyAnswers) {
  int answers = 0;
  packs.OpenFreePack("free-1", [&](const auto& content) {
    ++answers;
    EXPECT_EQ(content, nullptr);
  });
  for (int i = 0; i < 5; ++i) world.game.Frame();
  EXPECT_EQ(answers, 1);
}

TEST_F(PackTest, ShowsWhatAPackGave) {
  const PackContentInfoWrapper content(PackContentInfo{
      .packType = PackInfo_PackType::ShopGold,
      .level = 3,
      .wallet = New<Wallet>({.hardCurrency = 4, .goalsCurrency = 9}),
      .players = {New<PlayerData>({.playerId = "7"})},
  });
  const PackChancesWrapper chances(PackChances{.newPlayerMinOvr = 60, .playerRarity = PlayerRarity::Gold});
  const PackOpeningData shown(content, &chances);
  EXPECT_EQ(shown.hardCurrency, 4);
  EXPECT_EQ(shown.softCurrency, 0);
  EXPECT_EQ(shown.players.at(0)->playerId, "7");
  EXPECT_EQ(shown.playerRarity, PlayerRarity::Gold);
  EXPECT_EQ(shown.megaPackIndex, -1);
  EXPECT_EQ(PackOpeningData(content).newPlayerMinOvr, 0);
}

std::shared_ptr<RewardContent> Sessions(TrainingSession_Type type, int32_t amount) {
  return New<RewardContent>({.type = RewardContent_RewardType::TrainingSession,
                             .trainingSession = New<TrainingSession>({.type = type, .amount = amount})});
}

TEST_F(PackTest, MergesRewardsOfAKind) {
  RewardInfoWrapper rewards(
      New<RewardInfo>({.contents = {
                           Sessions(TrainingSession_Type::Basic, 3),
                           New<RewardContent>({.type = RewardContent_RewardType::Fans, .fans = 100}),
                           Sessions(TrainingSession_Type::WorldClass, 5),
                           New<RewardContent>({.type = RewardContent_RewardType::RiggedPlayer,
                                               .fans = 7}),  // has the number of gained fans
                       }}));
  rewards.AccumulateAllTrainingXpCards();
  rewards.AccumulateAllTrainingSessions();
  ASSERT_EQ(rewards.rewards.size(), 3u);
  const TrainingSessionWrapper& merged = *rewards.rewards[0]->trainingSession;
  EXPECT_TRUE(merged.isAccumulated && merged.amount == 8 && merged.type == TrainingSession_Type::Basic);
  EXPECT_EQ(rewards.Fans(), 100);
}

TEST_F(PackTest, ListsWhatWasGained) {
  const GainedRewardInfoWrapper gained(New<GainedRewardInfo>(
      {.contents = {
           New<GainedRewardContent>({.type = GainedRewardContent_RewardType::Currency,
                                     .wallet = New<Wallet>({.softCurrency = 500, .staminaBoosterCurrency = 2})}),
           New<GainedRewardContent>(
               {.type = GainedRewardContent_RewardType::Player, .player = New<PlayerData>({.playerId = "7"})}),
           New<GainedRewardContent>({.type = GainedRewardContent_RewardType::TrainingSession}),
       }}));
  const RewardsList list = gained.ToRewardsList();
  ASSERT_EQ(list.size(), 2u);
  EXPECT_EQ(list[0].As<CurrencyWrapper>(), CurrencyWrapper(CurrencyType::Soft, 500));
  EXPECT_EQ(list[1].As<std::shared_ptr<PlayerDataWrapper>>()->playerId, "7");
  EXPECT_THAT(world.game.log.Take(), testing::ElementsAre(testing::HasSubstr("CHECK RENDERER FOR TrainingSession")));
  EXPECT_TRUE(GainedRewardInfoWrapper(nullptr).ToRewardsList().empty());
}

TEST_F(PackTest, FindsTheLastWordOfANegotiation) {
  using Line = ContractNegotiationOfferMessage;
  const auto info = New<ContractNegotiationPlayerInfo>({.playerId = "7"});
  EXPECT_EQ(ContractNegotiationPlayerInfoWrapper(*info).LastMessage(), nullptr);

  const auto line = [](Line::Type type, int64_t money) {
    return New<Line>({.type = type, .negotiationOffer = New<ContractNegotiationOffer>({.money = money})});
  };
  const ContractNegotiationPlayerInfoWrapper talk(
      ContractNegotiation{.negotiationPlayerInfo = info,
                          .messages = {line(Line::Type::PlayerOffer, 1), line(Line::Type::UserOffer, 2),
                                       line(Line::Type::AfterCooldown, 3), line(Line::Type::Declined, 4)}});
  EXPECT_EQ(talk.LastOfferMessage()->contractNegotiationOffer->money, 3);
  EXPECT_EQ(talk.LastPlayerOffer()->contractNegotiationOffer->money, 3);
  EXPECT_EQ(talk.LastUserOffer()->contractNegotiationOffer->money, 2);
  EXPECT_EQ(talk.LastMessage()->contractNegotiationOffer->money, 4);
}

}  // namespace
}  // namespace model
