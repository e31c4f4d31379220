#include "screens/login/LoginScreen.h"

#include <gtest/gtest.h>

#include "communication/login/LoginModel.h"
#include "model/login/ConnectionController.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using communication::LoginProgress;

struct LoginScreenTest : ::testing::Test {
  LoginScreenTest() {
    ui::QvAnimator::Init();
    ui::Application::SetIsInIsolationMode(true);  // without a login
    bar = world.app->OpenScene<LoginScreen>()->GetById<ui::ProgressBar>("loginProgress");
    bar->SetProgress(0);
  }
  ~LoginScreenTest() override { ui::Application::SetIsInIsolationMode(false); }

  float After(float seconds) {
    for (float t = 0; t < seconds; t += 0.05f) world.Frame(0.05f);
    return bar->Progress();
  }
  void Report(LoginProgress progress) {
    auto& user = communication::LoginModel::Instance();
    communication::LoginProgressChangedArgs args(user, progress);
    model::ConnectionController::Instance().LoginProgressChanged.Dispatch(args);
  }

  testing::ScreenWorld world;
  ui::ProgressBar* bar = nullptr;
};

TEST_F(LoginScreenTest, MovesWithTheLoginAndStandsStillWhereThatDoes) {
  Report(LoginProgress::LoadDynamicSettings);
  EXPECT_NEAR(After(1), 0.95f / 2, 0.03f);
  const float crept = After(10);
  EXPECT_GT(crept, 0.85f);
  EXPECT_LT(crept, 0.95f);

  Report(LoginProgress::ProgressStopped);
  EXPECT_EQ(After(1), crept);
  Report(LoginProgress::LoadDynamicSettings);  // it begins anew
  EXPECT_LT(After(0.1f), 0.2f);
  Report(LoginProgress::LoginToSocialNetwork);
  EXPECT_EQ(After(0.3f), 1);
  Report(LoginProgress::LoadDynamicSettings);
  EXPECT_LT(After(0.1f), 0.2f);
  Report(LoginProgress::FinishLogin);
  EXPECT_EQ(After(0.3f), 1);
}

}  // namespace
}  // namespace screens
