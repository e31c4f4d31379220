/*
 * Checks the squad and training models on data built by hand. For the squad, a test describes
 * players as cards, Player and Squad turn these into server data, and UpdateData or a login
 * response hands it to the SquadModel singleton. The fixture first fetches the shipped settings,
 * which hold the rules for rating players. The training tests bring their own small table of level
 * costs and a few owned cards and sessions. Both models are singletons, so what one step leaves in
 * them matters to the next.
 */
#include <gmock/gmock.h>

#include "communication/session/Handlers.h"
#include "communication/settings/SettingsSchemaClean.h"
#include "content/resources/QvResources.h"
#include "content/resources/ResourceResolver.h"
#include "content/tests/ContentWorld.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "model/squad/WrapPlayer.h"
#include "model/training/TrainingModel.h"
#include "wire/messages/Login.h"

namespace model {
namespace {

using namespace Communication;
using testing::ElementsAre;
using testing::IsEmpty;
using enum PositionOnPitch;

// Describes a player by what the tests vary. The list canPlay must not be empty, since Player
// takes its first entry as his position. The default age of 25 keeps him out of the weekly buff
// for ages 19 to 21.
struct Card {
  std::string id;
  int32_t ovr;
  std::vector<PositionOnPitch> canPlay;  // his own position first
  int32_t stamina = 100;
  int32_t age = 25;
};

// His skills are all as good as he is, so on other positions only the rules make a difference.
std::shared_ptr<PlayerData> Player(const Card& card) {
  const int32_t ovr = card.ovr;
  const PlayerAttributes skills = {.acceleration = ovr,
                                   .runningSpeed = ovr,
                                   .sprintingSpeed = ovr,
                                   .shootingAccuracy = ovr,
                                   .shootingPower = ovr,
                                   .passingAccuracy = ovr,
                                   .receivingCapability = ovr,
                                   .ballGuarding = ovr,
                                   .tackling = ovr,
                                   .interceptions = ovr,
                                   .marking = ovr,
                                   .positioning = ovr,
                                   .reflexes = ovr,
                                   .divingSpeed = ovr,
                                   .closingSpeed = ovr,
                                   .prediction = ovr};
  return New<PlayerData>({
      .currentStamina = card.stamina,
      .stats = New<PlayerStats>({.currentOVR = ovr, .maxOvr = 99, .attributes = New(skills)}),
      .playerId = card.id,
      .contractMatchesRemaining = 20,
      .age = card.age,
      .position = card.canPlay[0],
      .canPlay = card.canPlay,
  });
}

// A 4-4-2 of players who are worth 70, each on his own position: "0" the goalkeeper to "10" the second striker.
std::vector<Card> Eleven() {
  std::vector<Card> cards;
  // The id is the number of cards so far, so it equals the slot in the formation: the first card
  // is "0" in goal, and "1" is the right back.
  for (const auto position : SquadFormationUtil::GetInfo(SquadFormation::F442).positions)
    cards.push_back({std::to_string(cards.size()), 70, {position}});
  return cards;
}

// Puts the first eleven cards on the pitch in their order and leaves the others as substitutes.
// The order is not checked against the formation, so tests start from Eleven and append. With
// fewer than eleven cards the lineup is simply shorter.
std::shared_ptr<SquadData> Squad(const std::vector<Card>& cards) {
  const auto squad = New<SquadData>({.currentLineup = New<LineupData>({.formation = SquadFormation::F442})});
  for (const Card& card : cards) squad->allPlayers.push_back(Player(card));
  for (size_t i = 0; i < std::min<size_t>(cards.size(), 11); ++i)
    squad->currentLineup->playersOnPitch.push_back(cards[i].id);
  // The 1 is widened before the shift, because an int has no bit 45.
  squad->staminaInfo = New<StaminaInfo>({.nextStaminaIncrementTimestamp = int64_t(1) << 45,
                                         .boosterToTokenConversionRate = 2.5f,
                                         .minimumStaminaToPlay = 20,
                                         .boosterRestingPercent = 15});
  return squad;
}

// Sets up what the squad model needs, in order: settings and cache first, then a resolver for the
// shipped files, then the fetch. The fetch ends some frames later, so the constructor waits until
// the bundle is there; without it the rating rules would be missing. The destructor undoes the
// global registrations while the world still exists, as members are destroyed after its body.
struct SquadTest : testing::Test {
  SquadTest() {
    communication::Handlers::Register();
    core::SettingsKeeper::Init<communication::SettingsSchemaClean>();
    content::DownloadManager::Init(world.MakeCache());
    content::QvResources::AddResolver(std::make_shared<content::StreamingAssetResolver>());
    TellmarSettingsFetcher::Instance().Fetch();
    EXPECT_TRUE(world.RunUntil([] { return TellmarSettingsFetcher::Instance().SettingsBundle() != nullptr; }));
  }
  ~SquadTest() override {
    communication::Session::ClearSessionFactory();
    content::QvResources::ClearResolvers();
    core::SettingsKeeper::Reset();
  }

  content::ContentWorld world{platform::ShippedFolder()};
  SquadModel& squad = SquadModel::Instance();
};

TEST_F(SquadTest, PutsTheBestTeamOnThePitch) {
  // Each call replaces the squad with the usual eleven plus the given others and asks for the best
  // team, so the cases don't build on each other.
  const auto best = [&](std::vector<Card> others) {
    auto cards = Eleven();
    cards.insert(cards.end(), others.begin(), others.end());
    squad.UpdateData(*Squad(cards));
    return squad.Data()->GetBestAvailableTeam(SquadFormation::F442);
  };
  const std::vector<std::string> eleven = {"0", "1", "2", "3", "4", "5", "6", "7", "8", "9", "10"};
  const auto with = [&](size_t slot, const std::string& id) {
    auto team = eleven;
    team[slot] = id;
    return team;
  };
  // On a tie the regular player keeps his place, and one point more is enough to take it.
  EXPECT_EQ(best({{"equal", 70, {DR}}}), eleven);
  EXPECT_EQ(best({{"better", 71, {DR}}}), with(1, "better"));
  // His stamina of 20 just equals minimumStaminaToPlay, and that already keeps him out in spite of
  // his 90.
  EXPECT_EQ(best({{"tired", 90, {DR}, 20}}), eleven);
  // DR is his second position, which is good enough because his own 71 beats the 70 of the regular
  // player.
  EXPECT_EQ(best({{"versatile", 71, {DMC, DR}}}), with(1, "versatile"));
  EXPECT_EQ(best({{"suited", 68, {DMC, DR}}}), eleven);  // his skills are worth 71 there, but he isn't
  EXPECT_EQ(best({{"misplaced", 90, {DMC}}}), eleven);

  auto few = Eleven();
  // Without "1" nobody is left whose position is DR.
  few.erase(few.begin() + 1);
  few.push_back({"tired striker", 60, {ST}, 5});
  squad.UpdateData(*Squad(few));
  // A gap is filled even by somebody who is both too tired, with 5 of the needed 20, and a striker
  // in defence. Those who fit keep their own slots.
  EXPECT_EQ(squad.Data()->GetBestAvailableTeam(SquadFormation::F442), with(1, "tired striker"));
  few.pop_back();
  squad.UpdateData(*Squad(few));
  // Ten players are left for eleven slots. The result still has eleven entries, so the others
  // don't move up.
  EXPECT_EQ(squad.Data()->GetBestAvailableTeam(SquadFormation::F442), with(1, ""));
}

TEST_F(SquadTest, RatesPlayersByTheirPlaceAndTheWeek) {
  auto cards = Eleven();
  cards[5].canPlay = {ST};      // on the right wing, where he can't play
  cards[6].canPlay = {MR, MC};  // in his second position
  // Ages 21 and 22 lie on both sides of the buff's upper bound, which is inclusive: "9" gets the 4
  // points and "10" doesn't.
  cards[9].age = 21;
  cards[10].age = 22;
  WeeklyBuffsModel::Instance().UpdateData(
      {.currentBuff =
           New<BuffInformation>({.buffType = BuffType::BUFF_AGE, .buffValue = 4, .ageMinimum = 19, .ageMaximum = 21})});
  squad.UpdateData(*Squad(cards));
  // The punishment for a position he can't play is 20 points, so 70 becomes 50.
  EXPECT_EQ(squad.GetPlayer("5")->Ovr(), 50);
  EXPECT_TRUE(squad.GetPlayer("5")->OnWrongPosition());
  // Ovr punishes a wrong position but doesn't add the boost for a second one. OvrOnPosition does
  // add it: 70 + 3 = 73.
  EXPECT_EQ(squad.GetPlayer("6")->Ovr(), 70);
  EXPECT_EQ(squad.GetPlayer("6")->OvrOnPosition(MC), 73);
  EXPECT_EQ(squad.GetPlayer("9")->Ovr(), 74);
  EXPECT_EQ(squad.GetPlayer("10")->Ovr(), 70);
  // The ratings by Ovr are 50, 74 and nine times 70, together 754. Divided by 11 that is 68.5,
  // which is rounded down.
  EXPECT_EQ(squad.OverallQualityOnPitchFloored(), 68);
  EXPECT_EQ(squad.NumberOfPlayersOnWrongPosition(), 1);
  // A player from a pack belongs to no lineup and has no position here. He isn't punished for
  // that, and at 20 he still gets the buff of 4.
  const auto fromPack = New<PlayerData>({.stats = New<PlayerStats>({.currentOVR = 70}), .age = 20});
  EXPECT_EQ(WrapPlayer(fromPack)->Ovr(), 74);

  // The first login gives 70 - 30 = 40 and the second 70 - 20 = 50, so a rule kept from the first
  // would show as 40 again.
  for (const int32_t punishment : {30, 20}) {  // by the rules of this login, not of the last one
    squad.InitializeWithLoginResponse(
        {.squadData = Squad(cards),
         .basicSettings =
             New<BasicSettings>({.playerOvrSettings = New<PlayerOvrSettings>(
                                     {.secondaryPositionBoost = 3, .unacceptablePositionPunishment = punishment})})});
    EXPECT_EQ(squad.GetPlayer("5")->Ovr(), 70 - punishment);
    squad.Clear();
  }
}

TEST_F(SquadTest, SwapsPlayersWhicheverIsNamedFirst) {
  auto cards = Eleven();
  cards.push_back({"substitute", 70, {DR}});
  cards.push_back({"other", 70, {DR}});
  // Loads the same squad, swaps the two and returns the ids on the pitch. It doesn't clear the
  // model, which is left to the caller.
  const auto lineup = [&](const std::string& a, const std::string& b) {
    squad.UpdateData(*Squad(cards));
    EXPECT_TRUE(squad.SwapPlayers(a, b).IsSuccess());
    return squad.PlayersOnPitchIds();
  };
  const auto expected = ElementsAre("0", "substitute", "2", "3", "4", "5", "6", "7", "8", "9", "10");
  EXPECT_THAT(lineup("1", "substitute"), expected);
  // A swap outlives UpdateData, as the end of this test shows. Without Clear the substitute would
  // already be on the pitch when the next swap begins.
  squad.Clear();
  EXPECT_THAT(lineup("substitute", "1"), expected);
  squad.Clear();
  // Two players who are both on the pitch trade their slots.
  EXPECT_THAT(lineup("1", "2"), ElementsAre("0", "2", "1", "3", "4", "5", "6", "7", "8", "9", "10"));
  // A swap needs at least one of the two on the pitch, and here both are substitutes.
  EXPECT_FALSE(squad.SwapPlayers("substitute", "other").IsSuccess());

  // The server doesn't know of it yet when it sends the squad for another reason.
  squad.UpdateData(*Squad(cards));
  // The new data has "1" in this slot, but the swap made on this side is kept.
  EXPECT_EQ(squad.PlayersOnPitchIds().at(1), "2");
  // The card at index 2 is player "2", the one who was moved to slot 1.
  cards.erase(cards.begin() + 2);
  squad.UpdateData(*Squad(cards));  // but somebody who has left can't play
  EXPECT_THAT(squad.PlayersOnPitchIds(), testing::Not(testing::Contains("2")));
}

TEST_F(SquadTest, KeepsTheLineupWithYouthPlayersToItself) {
  squad.UpdateData(*Squad(Eleven()));
  // From here on changes go to a lineup for one match, apart from the one the server knows.
  squad.InitializeSquadNotReady();
  EXPECT_TRUE(squad.SwapWithYouthPlayer("4", "youth").IsSuccess());
  EXPECT_EQ(squad.PlayersOnPitchIds().at(4), "youth");
  // The id is in the lineup, but no player of the squad has it, so the list holds a null in his
  // slot. Code that walks over PlayersOnPitch must expect that.
  EXPECT_EQ(squad.PlayersOnPitch().at(4), nullptr);  // until the server has named him
  EXPECT_FALSE(squad.IsSquadReady());
  // The youth player isn't counted as ready, which leaves ten of eleven.
  EXPECT_EQ(squad.NumberOfReadyPlayers(), 10);
  EXPECT_EQ(squad.Data()->OriginalCurrentLineup()->PlayersOnPitchIds().at(4), "4");

  squad.ChangeFormation(SquadFormation::F433);
  // Changing the formation gives up the lineup with the youth player, and "4" has his slot back.
  // The original lineup keeps both its players and its formation.
  EXPECT_EQ(squad.PlayersOnPitchIds().at(4), "4");
  EXPECT_EQ(squad.Data()->OriginalCurrentLineup()->Formation(), SquadFormation::F442);
  squad.Clear();
  // Clear drops the F433 that was chosen here as well.
  EXPECT_EQ(squad.Formation(), SquadFormation::F442);
}

TEST_F(SquadTest, TheLineupOfOneMatchHasElevenDifferentPlayersOfTheClub) {
  auto cards = Eleven();
  cards.push_back({"substitute", 70, {DR}});
  squad.UpdateData(*Squad(cards));
  squad.InitializeSquadNotReady();
  EXPECT_TRUE(squad.SwapPlayersInSquadNotReadyMode("1", "substitute").IsSuccess());
  EXPECT_TRUE(squad.SwapWithYouthPlayer("4", "youth").IsSuccess());
  // He already stands in slot 4, and nobody can play in two places.
  EXPECT_FALSE(squad.SwapWithYouthPlayer("5", "youth").IsSuccess());
  // Player "4" made room for the youth player and is off the pitch now, so he can come in for "5".
  EXPECT_TRUE(squad.SwapPlayersInSquadNotReadyMode("4", "5").IsSuccess());

  // The first eleven cards have the indexes 0 to 10, so index 11 is the substitute.
  cards.erase(cards.begin() + 11);  // he is sold
  squad.UpdateData(*Squad(cards));
  // The sold substitute held slot 1, and it goes back to the player he replaced.
  EXPECT_EQ(squad.PlayersOnPitchIds().at(1), "1");
  EXPECT_FALSE(squad.SwapPlayersInSquadNotReadyMode("1", "substitute").IsSuccess()) << "his card may still be carried";

  // Choosing the best team ends the lineup for one match, the youth player included.
  squad.PutBestAvailableSquadOnPitch();
  EXPECT_FALSE(squad.IsSquadNotReadyMode());
  EXPECT_EQ(squad.PlayersOnPitchIds(), squad.Data()->GetBestAvailableTeam(squad.Formation()));
}

TEST_F(SquadTest, KnowsWhatRestCosts) {
  auto cards = Eleven();
  // Each row gives the stamina of one player, while the others are fully rested, and the prices in
  // boosters of 15 points, rounded up. At 41 he lacks 59 points, which takes 4 boosters; at 40 he
  // lacks exactly 60, also 4; at 20 he lacks 80, which takes 6. Resting the tired goes up to the
  // minimum of 20 only: 12 lacks 8 points and takes 1 booster, and 0 lacks 20 and takes 2.
  const struct {
    int32_t stamina, full, tired;
  } cases[] = {{100, 0, 0}, {41, 4, 0}, {40, 4, 0}, {20, 6, 0}, {12, 6, 1}, {0, 7, 2}};
  for (const auto& [stamina, full, tired] : cases) {
    cards[3].stamina = stamina;
    squad.UpdateData(*Squad(cards));
    EXPECT_EQ(squad.GetPriceForFullRestingPlayersOnPitch(), full) << stamina;
    EXPECT_EQ(squad.GetPriceForRestingTiredPlayersOnPitch(), tired) << stamina;
  }
  const auto broken = Squad(cards);
  // A booster that restores nothing can't be divided by. The price is then 0 and the log gets one
  // entry, though the last row above left player "3" without any stamina.
  broken->staminaInfo->boosterRestingPercent = 0;
  squad.UpdateData(*broken);
  EXPECT_EQ(squad.GetFullRestPrice(*squad.GetPlayer("3")), 0);
  EXPECT_THAT(world.game.log.Take(), ElementsAre(testing::HasSubstr("A stamina booster restores 0")));
}

// Gives the training model a table of level costs, then the cards and sessions the user owns. A
// row of the table is the cost of reaching its rating from the one before. The table has no row
// for 64, and its row for 66 asks for no experience; the tests use both to see where counting
// stops.
struct TrainingTest : testing::Test {
  using Type = TrainingXp::TrainingXpType;
  using Amount = TrainingXp::TrainingXpAmount;

  TrainingTest() {
    communication::Handlers::Register();
    const auto settings = std::make_shared<GameSettings>();
    const auto step = [](int32_t ovr, int32_t xp, int64_t money) {
      return New<TrainingRequirement>({.ovr = ovr, .trainingXp = xp, .softCurrencyNeeded = money});
    };
    settings->training =
        TrainingSettings(TrainingData{.trainingRequirements = {step(61, 400, 10), step(62, 300, 20), step(63, 800, 40),
                                                               step(65, 1, 1), step(66, 0, 0)}});
    training.SetGameSettings(settings);

    const auto card = [](Type type, Amount amount) { return New<TrainingXp>({.type = type, .amount = amount}); };
    const auto session = [](TrainingSession::Type type, int32_t nationality, int32_t amount) {
      return New<TrainingSession>({.type = type, .nationality = nationality, .amount = amount});
    };
    const auto owned = New<TrainingModelData>({
        .trainingXpCards = {card(Type::Wildcard, Amount::Xp50), card(Type::General, Amount::Xp500),
                            card(Type::Defending, Amount::Xp200), card(Type::Midfielder, Amount::Xp100)},
        .trainingSessions = {session(TrainingSession::Type::Basic, 0, 3),
                             session(TrainingSession::Type::Nationality, 16, 3)},
    });
    training.InitializeWithLoginResponse(
        {.trainingData = New<TrainingData>({.modelData = owned}),
         .idleTrainingInformation = New<IdleTrainingInformation>({.claimPossibleAfterSeconds = 60})});
  }
  ~TrainingTest() override { communication::Session::ClearSessionFactory(); }

  content::ContentWorld world;
  TrainingModel& training = TrainingModel::Instance();
};

TEST_F(TrainingTest, CountsTheStepsThatExperiencePaysFor) {
  // Reaching 61 takes 400 and 62 takes 300, so 700 pays for exactly two steps, at a price of 10 +
  // 20.
  const auto steps = training.CanBeLeveledUp(700, 60, false);
  EXPECT_EQ(steps.numberOfLevelUps, 2);
  EXPECT_EQ(steps.trainingXp, 700);
  EXPECT_EQ(steps.softCurrencyNeeded, 30);
  // With true as the last argument the same experience counts for one step.
  EXPECT_EQ(training.CanBeLeveledUp(700, 60, true).numberOfLevelUps, 1);
  EXPECT_EQ(training.CanBeLeveledUp(399, 60, false).numberOfLevelUps, 0);
  // The cost of the starting rating isn't included, so just the 300 for 62 are counted.
  EXPECT_EQ(training.GetRequiredPointsToReachOvr(61, 62), 300);
  // The step to 65 costs 1. The row for 66 costs nothing and is taken as the end of the table,
  // without an entry in the log.
  EXPECT_EQ(training.CanBeLeveledUp(700, 64, false).numberOfLevelUps, 1) << "the table ends without experience";
  EXPECT_THAT(world.game.log.Take(), IsEmpty());

  // The 800 for 63 are counted. Then the row for 64 is missing, so counting stops before the 1 for
  // 65, and that is logged.
  EXPECT_EQ(training.GetRequiredPointsToReachOvr(62, 65), 800);  // nobody knows how to reach 64
  // Experience would suffice for far more, but the same gap ends it after 61, 62 and 63, with the
  // second log entry.
  EXPECT_EQ(training.CanBeLeveledUp(99999, 60, false).numberOfLevelUps, 3);
  EXPECT_EQ(world.game.log.Take().size(), 2u);
  // The amount is split into the largest cards first: 1000, then 200. The remaining 34 are less
  // than the smallest card used here, 50, and are dropped.
  EXPECT_THAT(TrainingModel::CalculateAmounts(1234), ElementsAre(Amount::Xp1000, Amount::Xp200));
}

TEST_F(TrainingTest, KnowsWhatHelpsWhom) {
  // DML counts as a defender, so the midfielder card is left out, and so is the wildcard. The
  // special card comes before the general one, although the user's list has them the other way
  // round.
  const auto cards = training.GetTrainingXpCards(DML);
  ASSERT_EQ(cards.size(), 2u);
  EXPECT_EQ(cards[0]->type, Type::Defending);
  EXPECT_EQ(cards[1]->type, Type::General);
  // The step to 63 costs 800. A defender has 100 already and gets 200 + 500 from his two cards,
  // which is just enough. A striker can use the general card alone and reaches 600.
  EXPECT_TRUE(training.CanBeTrainedWithCard(62, DML, 100));
  EXPECT_FALSE(training.CanBeTrainedWithCard(62, ST, 100));

  const auto has = [&](TrainingSession::Type type, int32_t nationality, int32_t amount) {
    return training.HasEnoughRequiredTrainingSessions({std::make_shared<TrainingSessionWrapper>(
        TrainingSession{.type = type, .nationality = nationality, .amount = amount})});
  };
  EXPECT_TRUE(has(TrainingSession::Type::Basic, 0, 3));
  EXPECT_FALSE(has(TrainingSession::Type::Basic, 0, 4));
  // The user owns three sessions for nationality 16, and they don't help a player of nationality
  // 15.
  EXPECT_FALSE(has(TrainingSession::Type::Nationality, 15, 2));
  // An empty list of needs counts as not enough, not as fulfilled.
  EXPECT_FALSE(training.HasEnoughRequiredTrainingSessions({}));
}

}  // namespace
}  // namespace model
