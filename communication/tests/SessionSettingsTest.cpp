/*
 * Checks how the server's JSON is merged into the session settings, and which handler codes ask
 * for an acknowledgement.
 */
#include <gtest/gtest.h>

#include "communication/session/HandlerCode.h"
#include "communication/session/Handlers.h"
#include "communication/settings/ServerCommunicationSettings.h"
#include "core/json/JsonMapper.h"

namespace communication {
namespace {

TEST(ServerCommunicationSettings, ChangeInPlaceByWhatTheServerNames) {
  ServerCommunicationSettingsClean settings;
  // 1001 is the World entry and 1003 the Chat one. Fields the text leaves out keep their values,
  // and a server type without an entry of its own takes the default.
  core::JsonMapper::ToObject(settings, R"({"SessionSettings":{"1001":{"PingInterval":7},"1003":{"ConnectTimeout":8}},
                                           "DefaultSessionSettings":{"RequestTimeout":9}})");
  EXPECT_EQ(settings[ServerType::World].pingInterval, 7);
  EXPECT_TRUE(settings[ServerType::World].useSessionLayerLogic);  // without it there would be no login
  EXPECT_TRUE(settings[ServerType::World].synchronizeTime);
  EXPECT_EQ(settings[ServerType::Chat].connectTimeout, 8);
  EXPECT_FALSE(settings[ServerType::Chat].useSessionLayerLogic);
  EXPECT_EQ(settings[ServerType::QuorvixAnalytics].requestTimeout, 9);
}

TEST(HandlerCode, SaysWhatMustNotBeLost) {
  Handlers::Register();
  Handlers::Register();  // for the next game in the same process
  for (int32_t code : {1, 40, 87, 903, -1001, -1002, -1004, -1006})
    EXPECT_FALSE(HandlerCode::RequiresAck(code)) << code;
  // A code that isn't defined counts as one that must not be lost: -1005 asks for an
  // acknowledgement although IsDefined denies it.
  for (int32_t code : {3004, 76, -1005, -32001, -32002, 12345}) EXPECT_TRUE(HandlerCode::RequiresAck(code)) << code;
  EXPECT_TRUE(HandlerCode::IsDefined(3004));
  EXPECT_FALSE(HandlerCode::IsDefined(-1005));
}

}  // namespace
}  // namespace communication
