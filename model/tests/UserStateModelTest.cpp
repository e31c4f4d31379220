/*
 * Drives UserStateModel over three small models that write each call into one shared string, so
 * that the order of calls across the models can be compared as text. A response given to
 * Initialize fills and subscribes the models, frames of a second make them tick, and Clear
 * unsubscribes and empties them. Further tests cover the kept response and the training table that
 * is built from it.
 */
#include "model/state/UserStateModel.h"

#include <gmock/gmock.h>

#include "communication/login/LoginModel.h"
#include "content/tests/ContentWorld.h"
#include "wire/Record.h"
#include "wire/messages/Login.h"
#include "wire/messages/Training.h"
#include "wire/messages/Users.h"

namespace model {
namespace {

using Communication::New;
using Response = Communication::CleanLoginResponse;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Shared by the models of all three types and alive beyond a single test, hence emptied by the
// fixture's constructor.
std::string story;

// Writes down what is done to it, and fails where it is told to.
template <char Name>
struct Model : GameModel<Model<Name>> {
  void Do(const std::string& what) {
    // Written down before the throw, so a step that fails still appears in the story.
    story += Name + what + " ";
    if (what == failure) throw base::Exception("Broken");
  }
  void InitializeWithLoginResponse(const Response&) override { Do("fill"); }
  void Subscribe() override { Do("subscribe"); }
  void Unsubscribe() override { Do("unsubscribe"); }
  void OnTick() override { Do("tick"); }
  void Clear() override {
    GameModel<Model<Name>>::Clear();
    Do("clear");
  }
  std::string failure;
};

struct UserStateModelTest : testing::Test {
  UserStateModelTest() { story.clear(); }

  // Two frames later the user is logged in.
  void LogIn() {
    communication::LoginModel::Instance().ProcessLoginResponse(New<Response>(
        {.status = Response::LoginStatus::LoginSuccess, .userInfo = New<Communication::UserInfo>({.userId = 7})}));
    for (int i = 0; i < 3; ++i) world.game.Frame();
  }
  static std::string TakeStory() { return std::exchange(story, ""); }

  content::ContentWorld world;
  Model<'a'> a;
  Model<'b'> b;
  Model<'c'> c;
  // Stands after the models whose addresses it takes: they are built before it and destroyed after
  // it.
  UserStateModel state{{&a, &b, &c}};
};

TEST_F(UserStateModelTest, GoesOnWithTheOthersWhereOneModelFails) {
  LogIn();
  b.failure = "fill";
  state.Initialize(New<Response>({}));
  // A model that could not be filled is not subscribed either, so "bsubscribe" is absent while c
  // gets both steps.
  EXPECT_EQ(TakeStory(), "afill asubscribe bfill cfill csubscribe ");
  // 98 is the character code of 'b'.
  EXPECT_THAT(world.game.log.Take(), ElementsAre(HasSubstr("Model<(char)98>")));

  b.failure = "tick";
  // A failing tick does not shut a model out: b is asked again in the next second.
  for (int second = 0; second < 2; ++second) {
    world.game.Frame(1);
    EXPECT_EQ(TakeStory(), "atick btick ctick ");
  }
  b.failure = "unsubscribe";
  state.Clear();
  // Each model is cleared even where its unsubscribing threw.
  EXPECT_EQ(TakeStory(), "aunsubscribe aclear bunsubscribe bclear cunsubscribe cclear ");
  world.game.Frame(1);
  EXPECT_EQ(TakeStory(), "");
}

TEST_F(UserStateModelTest, TicksOnlyForAUserAndFillsAgainFromTheLastResponse) {
  // Null asks for the last response again. There has been none so far, which is logged.
  state.Initialize(nullptr);
  EXPECT_THAT(world.game.log.Take(), ElementsAre(HasSubstr("Can't clear models, no backup data!")));

  const auto training = New<Communication::TrainingData>(
      {.trainingRequirements = {New<Communication::TrainingRequirement>({.ovr = 61, .trainingXp = 400})}});
  state.Initialize(New<Response>({.trainingData = training}));
  TakeStory();
  // The models are filled, but nobody is logged in, so a whole second passes without a tick.
  world.game.Frame(1);
  EXPECT_EQ(TakeStory(), "");
  LogIn();
  world.game.Frame(1);
  EXPECT_EQ(TakeStory(), "atick btick ctick ");

  int updates = 0;
  a.ModelUpdated += [&updates] { ++updates; };
  state.Clear();
  state.Initialize(nullptr);
  a.ModelUpdated.Dispatch();
  // The handler added before Clear is gone, while the requirement of 61 is back from the kept
  // response.
  EXPECT_EQ(updates, 0);
  EXPECT_TRUE(a.GameSettings().training.CanBeLevelledUp(61, 400));
}

TEST(TrainingSettings, TakeTheFirstRequirementOfARatingAndEndWithTheTable) {
  core::LogRecorder log;
  const auto require = [](int32_t ovr, int32_t xp, int64_t money) {
    return New<Communication::TrainingRequirement>({.ovr = ovr, .trainingXp = xp, .softCurrencyNeeded = money});
  };
  const TrainingSettings settings(
      {.trainingRequirements = {require(61, 400, 1000), require(62, 0, 2500), require(61, 1, 1)}});
  // The second entry for 61 is logged and dropped: 400 experience and 1000 money stay in force,
  // not 1 and 1.
  EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("Existing ovr to requirement maps 61")));
  EXPECT_TRUE(settings.CanBeLevelledUp(61, 400));
  EXPECT_FALSE(settings.CanBeLevelledUp(61, 399));
  EXPECT_FALSE(settings.CanBeLevelledUp(62, 400)) << "a step without experience is none";
  // Two steps up from 60 pay for 61 and 62: 1000 + 2500 = 3500. A third step would need 63, which
  // the table lacks, so it throws.
  EXPECT_EQ(settings.MoneyToTrainPlayer(60, 2), 3500);
  EXPECT_EQ(settings.MoneyToTrainPlayer(60, 0), 0);
  EXPECT_THROW(settings.MoneyToTrainPlayer(60, 3), base::Exception);
}

}  // namespace
}  // namespace model
