/*
 * Holds the shipped VisualSettings against the enums and the trophy road, so that a value added
 * there without a look of its own is noticed. A second test fills empty settings by hand and pins
 * down what the getters answer for levels, indices and currencies outside their lists. The shipped
 * files are read in place, while a temporary folder plays the device.
 */
#include "model/visuals/VisualSettings.h"

#include <gtest/gtest.h>

#include <set>

#include "core/tests/TestWorld.h"
#include "platform/Services.h"
#include "platform/render/Material.h"
#include "platform/storage/TemporaryFolder.h"
#include "wire/messages/Matches.h"
#include "wire/messages/Packs.h"
#include "wire/messages/Players.h"
#include "wire/messages/Training.h"
#include "wire/messages/TrophyRoad.h"
#include "wire/messages/Users.h"
#include "wire/messages/Wallet.h"
#include "world/TrophyRoad.h"

namespace model {
namespace {

using namespace Communication;

class VisualSettingsTest : public ::testing::Test {
 protected:
  core::TestWorld game;
  const platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};
  // Members are built in the order of their declaration, so the settings are fetched after the
  // game, the folder and the services stand.
  const VisualSettings& shipped = VisualSettings::I();
};

// Checks both directions: each named value of the enum has to be in the map, and a value listed in
// others has to be absent. Giving a look to an excepted value therefore fails the test until the
// exception is taken out.
template <class Enum, class Map>
void ExpectAll(const Map& map, std::initializer_list<Enum> others = {}) {
  for (const auto& [value, name] : EnumNames(Enum{}))
    EXPECT_EQ(map.contains(value), std::ranges::find(others, value) == others.end()) << name;
}

TEST_F(VisualSettingsTest, HaveALookForEverythingThatTheServerNames) {
  ExpectAll<PlayerRarity>(shipped.rarityColors);
  ExpectAll<PackInfo_PackType>(shipped.packSprites, {PackInfo_PackType::Invalid});
  ExpectAll<TrainingXp_TrainingXpType>(shipped.trainingXpData);
  ExpectAll<EmojiType>(shipped.emojiData);
  ExpectAll<CurrencyType>(shipped.currencyEmojis, {CurrencyType::UndefinedCurrency, CurrencyType::RealMoney});
  ExpectAll<CurrencyType>(shipped.currencyData, {CurrencyType::UndefinedCurrency, CurrencyType::RealMoney});
  // These two packs have a picture for each rarity. The rarity is turned into an index first, and
  // at() throws if the list is too short for it.
  for (const auto type : {PackInfo_PackType::ShopGold, PackInfo_PackType::ShopMegaPlatinum})
    for (const auto& [rarity, name] : EnumNames(PlayerRarity{}))
      EXPECT_NE(shipped.GetPackSpriteData(type).shopSources.at(size_t(VisualSettings::GetShopPackRarityId(rarity))),
                "");
  const auto road = world::TrophyRoad();
  std::set<std::string> stadiums;
  for (const auto& milestone : road->milestones) {
    if (!milestone->stadium) continue;
    // insert reports false for a picture that is in the set already, so two stadiums cannot share
    // one. Milestones without a stadium are skipped.
    EXPECT_TRUE(stadiums.insert(shipped.GetTrophyRoadStadiumSprites(milestone->stadium->level)).second)
        << "another one looks like stadium " << milestone->stadium->level;
  }
  // Colour parts run from 0 to 1, so the byte 0xEF becomes 239 / 255.
  EXPECT_EQ(shipped.rarityColors.at(PlayerRarity::Elite).playerRarityColor.r, 0xEF / 255.0f);
  EXPECT_EQ(shipped.cupKnockoutScrollCurve.Evaluate(0.5f), 8) << "ties of the fourth round";
  EXPECT_TRUE(shipped.dashedLineMaterial.Get()->MainTexture());
}

TEST_F(VisualSettingsTest, AnswerWithTheirLastPicturesBeyondTheirLists) {
  VisualSettings settings;
  settings.trophyRoadStadiumSprites = settings.leagueDivisionBackSources = {"1", "2", "3"};
  settings.softCurrencyImageSources = settings.hardCurrencyImageSources = {"0", "1", "2"};
  // Levels count from 1. Level 2 of three would be "2", and a stadium level outside 1 to 3 gives
  // the last picture, even for 0 and -5. A division is held to the nearer end instead: -5 gives
  // "1" and 4 gives "3".
  for (const auto& [level, stadium, back] :
       {std::tuple(0, "3", "1"), {1, "1", "1"}, {3, "3", "3"}, {4, "3", "3"}, {-5, "3", "1"}}) {
    EXPECT_EQ(settings.GetTrophyRoadStadiumSprites(level), stadium) << level;
    EXPECT_EQ(settings.GetDivisionBackSrc(level), back) << level;
  }
  // Indices count from 0 here. Outside the list, on either side, soft currency falls back to "2",
  // the last picture, but hard currency to "1", the middle one.
  for (const auto& [index, soft, hard] : {std::tuple(-1, "2", "1"), {0, "0", "0"}, {2, "2", "2"}, {3, "2", "1"}}) {
    EXPECT_EQ(settings.GetCurrencySprite(CurrencyType::Soft, index), soft) << index;
    EXPECT_EQ(settings.GetCurrencySprite(CurrencyType::Hard, index), hard) << index;
  }
  EXPECT_EQ(settings.GetCurrencySprite(CurrencyType::Goals, 0), "");

  settings.currencyEmojis = {{CurrencyType::Soft, 3}};
  // The number in the map goes into the sprite tag. Real money needs no entry, and another
  // currency without one throws.
  EXPECT_EQ(settings.GetCurrencyText(CurrencyType::Soft), "<sprite=3>");
  EXPECT_EQ(settings.GetCurrencyText(CurrencyType::RealMoney), "$");
  EXPECT_THROW(settings.GetCurrencyText(CurrencyType::Hard), base::ArgumentOutOfRangeException);

  settings.featuredPlayerRarityData.playerCardSource = "featured";
  settings.featuredRewardRarityData.playerCardSource = "reward";
  settings.rarityColors[PlayerRarity::Gold].playerCardSource = "gold";
  // Once the second argument is given, the rarity no longer decides: false picks the featured look
  // and true the reward look. A rarity without an entry gives empty data, not an exception.
  EXPECT_EQ(settings.GetPlayerRarityData(PlayerRarity::Gold).playerCardSource, "gold");
  EXPECT_EQ(settings.GetPlayerRarityData(PlayerRarity::Gold, false).playerCardSource, "featured");
  EXPECT_EQ(settings.GetPlayerRarityData(PlayerRarity::Gold, true).playerCardSource, "reward");
  EXPECT_EQ(settings.GetPlayerRarityData(PlayerRarity::Elite).playerCardSource, "");

  // Caught by hand because the message is compared too. FAIL leaves the test at once if nothing is
  // thrown.
  try {
    settings.GetCompetitionTrophy(MatchType::Practice);
    FAIL() << "practice has no trophy";
  } catch (const base::Exception& error) {
    EXPECT_EQ(error.Message(), "No such competition type: Practice");
  }
}

}  // namespace
}  // namespace model
