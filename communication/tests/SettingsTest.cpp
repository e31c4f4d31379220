/*
 * Loads a server's JSON over the game's default settings and checks what changes, what stays and
 * how single values are read.
 */
#include <gmock/gmock.h>

#include "communication/settings/SettingsSchemaClean.h"
#include "content/text/LanguageInfo.h"

namespace communication {
namespace {

struct GameSettingsTest : testing::Test {
  GameSettingsTest() { core::SettingsKeeper::Init<SettingsSchemaClean>(); }
  ~GameSettingsTest() { core::SettingsKeeper::Reset(); }
};

TEST_F(GameSettingsTest, TakesTheServersWordWhereItGivesOne) {
  int changes = 0;
  const base::Callback<void()> count = [&changes] { ++changes; };
  VersionSettings::OnVersionChanged() += count;
  EXPECT_TRUE(core::SettingsKeeper::Load(R"({
    "Versions": {"Localization": 180, "AssetBundlesVersion": 4, "TellmarSettingsVersion": 3},
    "Locations": {"CdnAddress": "https://cdn/"},
    "ServerCommunication": {"SessionSettings": {"1001": {"PingInterval": 7}}},
    "Payments": {"PaymentOffers": [{"ProductId": "gold", "Items": {"Premium": 50}}], "FyberApplicationId": "  "},
    "RateThisAppSettings": {"Enabled": true}
  })"));
  // The callback refers to the local counter, so it has to go before the test ends.
  VersionSettings::OnVersionChanged() -= count;

  // The text names three versions, yet the load calls the listener once.
  EXPECT_EQ(changes, 1);
  EXPECT_FALSE(VersionSettingsClean::I()->UseEmbeddedTellmarSettings());
  // The 7 in the path is the version passed in, not the 180 just loaded.
  EXPECT_EQ(LocationSettings::I().GetLocalizationFileUrl(7, content::LanguageInfo::German),
            "https://cdn/locales/v7/hostra/de_DE.zip");
  EXPECT_EQ(LocationSettings::I().worldPort, 1935);
  const SessionSettings& world = ServerCommunicationSettings::I()[ServerType::World];
  EXPECT_EQ(world.pingInterval, 7);
  EXPECT_TRUE(world.useSessionLayerLogic);  // as before: the entry was filled, not replaced
  EXPECT_EQ(PaymentsSettings::I().paymentOffers.at(0).items.at("Premium"), 50);
  EXPECT_EQ(PaymentsSettings::I().FyberApplicationId(), "");
  // The text says true here, yet the load succeeds and the value stays false.
  EXPECT_FALSE(RateThisAppSettings::I().enabled);
}

TEST_F(GameSettingsTest, KnowsIdsThatManyDevicesShare) {
  GuestSettings& settings = GuestSettings::I();
  settings.badSerialIdsArray = {"factory-5"};
  // Seven characters are too few and eight will do, unless they are blanks. The comparison minds
  // case, so Unavailable is bad and unavailable isn't, and factory-5 is bad through the list set
  // above.
  for (const char* bad : {"", "        ", "seven77", "0123456789ABCDEF", "Unavailable", "factory-5"})
    EXPECT_TRUE(settings.IsSerialBad(bad)) << bad;
  for (const char* good : {"eight888", "unavailable"}) EXPECT_FALSE(settings.IsSerialBad(good)) << good;
}

}  // namespace
}  // namespace communication
