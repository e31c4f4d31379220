#include "base/Checked.h"
#include "football/ball/AnimateWave.h"
#include "football/match/FEAP.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/highlight/MatchRunner.h"
#include "match/highlight/VeskPlayerController.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/PropManager.h"
#include "match/scene/TimescaleController.h"
#include "platform/frame/FrameTime.h"
#include "platform/scene/Scenes.h"

namespace match {

MatchRunnerBase::MatchRunnerBase(HighlightContextBase& context) : context(context) {}

MatchRunnerBase::~MatchRunnerBase() {
  if (engine && football::FEAP::API() == engine.get()) football::FEAP::ResetState();
}

void MatchRunnerBase::Initialize(std::shared_ptr<football::IGameSystem> gameSystem) {
  MatchSceneReferences& scene = base::Deref(MatchSceneReferences::Instance());
  if (football::FEAP::API()) football::FEAP::API()->Util().DisposeMatch();
  platform::Time().SetScale(1);

  for (int32_t id = 0; id < football::PlayersInMatch; ++id) animationControllers.push_back(scene.GetBlueprint(id)());
  scene.animationControllers = animationControllers;
  football::RevaziroVivariConfig config = CreateRevaziroVivariConfig(std::move(gameSystem));
  for (auto* net : platform::Scenes().All<football::AnimateWave>())
    config.netAnimationObjects.push_back(net->Animation());
  football::FEAP::SetupRevaziroVivari(config);
  engine = football::FEAP::SharedAPI();
}

football::PlayerController* MatchRunnerBase::PlayerControllerFactory() {
  return playerControllers.emplace_back(std::make_unique<VeskPlayerController>(context)).get();
}

std::vector<base::Handle<football::PhysicalColliderView>> MatchRunnerBase::GetPhysicalColliderViews() const {
  std::vector<base::Handle<football::PhysicalColliderView>> views;
  for (auto* view : platform::Scenes().All<football::PhysicalColliderView>()) views.emplace_back(view);
  return views;
}

football::RevaziroVivariAPI& MatchRunnerBase::Engine() const { return base::Deref(engine); }

void MatchRunnerBase::Tick(float deltaSeconds) {
  if (const TimescaleController* pace = TimescaleController::Instance()) deltaSeconds *= pace->CurrentTimeScale();
  animationTime += deltaSeconds;
  if (animationTime < 0) return;
  const football::FootballMatch& match = engine->Match();
  // A handler may end the highlight in the middle of this.
  while (!match.IsDisposed() && context.CurrentTime() < animationTime) {
    context.BeforeEngineTick();
    engine->TickFootballMatch();
  }
  if (match.IsDisposed()) return;
  const MatchSceneReferences* scene = MatchSceneReferences::Instance();
  if (scene && scene->propManager) scene->propManager->Tick(deltaSeconds);
  engine->UpdateViews(animationTime);
  for (const auto& view : animationControllers)
    if (view) view->enableHeadLook = false;
}

// By the very sum that the match's clock makes: any other may be a hair more, and another tick would run.
void MatchRunnerBase::SetAnimationTimeToCurrentEngineTime() {
  const football::AnimationTime& now = context.AnimationTime();
  animationTime = now.time + engine->MatchContext().time.fixedTickDuration;
}

void MatchRunnerBase::Dispose() {
  for (const auto& view : animationControllers)
    if (view) view->Node().Destroy();
  animationControllers.clear();
  if (engine) engine->Util().DisposeMatch();
}

}  // namespace match
