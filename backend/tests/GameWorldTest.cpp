#include "backend/game/GameWorld.h"

#include <gmock/gmock.h>

#include "backend/tests/TestClient.h"
#include "platform/storage/File.h"
#include "wire/messages/MatchRequests.h"
#include "wire/messages/TrainingRequests.h"

namespace backend {
namespace {

using namespace Communication;
using communication::Handlers;
using enum GWLoginStatus;

struct GameWorldTest : testing::Test, TestClient {
  GameWorldTest() { Connect(); }

  CleanLoginResponse& State() { return *game->Accounts().All().begin()->second.state; }

  static Bytes ToBytes(std::string_view text) {
    const auto bytes = std::as_bytes(std::span(text));
    return {bytes.begin(), bytes.end()};
  }
};

TEST_F(GameWorldTest, LetsOnlyThoseInWhoCanProveWhoTheyAre) {
  const auto login = [&](SocialNetworkType network, const std::string& id, std::string_view proof, bool registers) {
    GWLoginRequest request = {.loginInfo = New<SocialNetworkLoginInfo>(
                                  {.snType = network, .snId = id, .validationData = ToBytes(proof)})};
    if (registers) request.gameworldLoginInfo = New<SocialNetworkLoginInfo>();
    return Login(request);
  };
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "secret", false)->status, NOT_REGISTERED);
  const auto registered = login(SocialNetworkType::GUEST, "anna", "secret", true);
  EXPECT_EQ(registered->status, REGISTRATION_SUCCESS);
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "secret", true)->loginId, registered->loginId);
  EXPECT_EQ(login(SocialNetworkType::GUEST, "anna", "guess", true)->status, LOGIN_FAILED);

  const auto& id = *registered->loginInfoList.at(0);
  EXPECT_EQ(Login({.loginInfo = registered->loginInfoList[0]})->status, LOGIN_SUCCESS);
  EXPECT_EQ(login(id.snType, id.snId, "guess", false)->status, QUORVIX_LOGIN_ID_VALIDATION_FAILED);
  EXPECT_EQ(login(id.snType, "777", "guess", false)->status, NOT_REGISTERED);

  game->Save();
  const std::string file = platform::ReadText(folder.path / "accounts" / (id.snId + ".account"));
  for (const Bytes& secret : {ToBytes("secret"), *id.validationData})
    EXPECT_EQ(file.find(std::string(reinterpret_cast<const char*>(secret.data()), secret.size())), file.npos);
}

TEST_F(GameWorldTest, AnswersEverythingThatTheClientCanAsk) {
  LoginAsGuest();
  for (const communication::HandlerDefinitionBase* each : Handlers::All()) {
    if (each->isPush) continue;
    ASSERT_TRUE(game->Catalogue().Has(each->code)) << each->code;
    Caller caller = {.loginId = game->Accounts().All().begin()->first};
    game->Answer(caller, {.handlerCode = each->code});  // a request that says nothing does no harm
  }
  // One of them deleted the account.
  EXPECT_EQ(LoginAsGuest()->status, REGISTRATION_SUCCESS);
}

}  // namespace
}  // namespace backend
