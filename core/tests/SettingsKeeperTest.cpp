#include "core/settings/SettingsKeeper.h"

#include <gmock/gmock.h>

#include "core/tests/LogRecorder.h"

namespace core {
namespace {

struct ServerSettings : QvSettings<ServerSettings> {
  std::string address = "nowhere";
  int32_t port = 0;
  std::vector<int32_t> delays = {1, 2};
};
void Describe(base::Description<ServerSettings>& type) {
  type.Name("ServerSettings").Field<&ServerSettings::address>("Address").Field<&ServerSettings::port>("Port");
  type.Field<&ServerSettings::delays>("Delays");
}

struct GameServerSettings : ServerSettings {
  GameServerSettings() { port = 1935; }
};
void Describe(base::Description<GameServerSettings>& type) { type.Name("GameServerSettings").Base<ServerSettings>(); }

struct RatingSettings : QvSettings<RatingSettings> {
  bool isEnabled = false;
};
void Describe(base::Description<RatingSettings>& type) {
  type.Name("RatingSettings").Field<&RatingSettings::isEnabled>("Enabled");
}

struct Schema {
  std::shared_ptr<GameServerSettings> server;
};
void Describe(base::Description<Schema>& type) { type.Name("Schema").Field<&Schema::server>("Server"); }

struct SettingsKeeperTest : testing::Test {
  ~SettingsKeeperTest() { SettingsKeeper::Reset(); }
  LogRecorder log;
};

TEST_F(SettingsKeeperTest, ChangesOnlyWhatATextNames) {
  SettingsKeeper::Init<Schema>();
  const ServerSettings& server = QvSettings<ServerSettings>::I();
  EXPECT_EQ(&server, &SettingsKeeper::Get<GameServerSettings>());
  EXPECT_EQ(server.port, 1935);

  EXPECT_TRUE(SettingsKeeper::Load(R"({"Unknown": {"a": [1]}, "Server": {"Delays": [7], "Colour": 3}})"));
  EXPECT_EQ(&server, &QvSettings<ServerSettings>::I());
  EXPECT_EQ(server.delays, std::vector<int32_t>{7});
  EXPECT_EQ(server.port, 1935);

  EXPECT_TRUE(SettingsKeeper::Load(""));
  SettingsKeeper::Clear();
  EXPECT_EQ(QvSettings<ServerSettings>::I().delays.size(), 2u);
}

TEST_F(SettingsKeeperTest, KeepsWhatCameBeforeABadValueAndTheTextOutOfTheLog) {
  EXPECT_THROW(SettingsKeeper::Load("{}"), base::InvalidOperationException);
  SettingsKeeper::Init<Schema>();
  EXPECT_FALSE(SettingsKeeper::Load(R"({"Server": {"Address": "s3cret", "Port": "many", "Delays": []}})"));
  EXPECT_EQ(QvSettings<ServerSettings>::I().address, "s3cret");
  EXPECT_EQ(QvSettings<ServerSettings>::I().delays.size(), 2u);
  EXPECT_THAT(log.Take(), testing::ElementsAre(testing::Not(testing::HasSubstr("s3cret"))));
}

TEST_F(SettingsKeeperTest, HasSectionsOutsideTheSchema) {
  RatingSettings::I().isEnabled = true;
  EXPECT_TRUE(RatingSettings::I().isEnabled);
  SettingsKeeper::Init<Schema>(R"({"RatingSettings": {"Enabled": true}})");
  EXPECT_FALSE(RatingSettings::I().isEnabled);
}

}  // namespace
}  // namespace core
