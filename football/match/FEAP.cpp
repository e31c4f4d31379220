/*
 * Turns a configuration into the one match that is shown. Control runs from validation through the
 * starting positions to the stadium, where views and match are joined by shared controllers, and
 * then to the match itself. The finished match is published in a static pointer as the last step,
 * so an exception on the way leaves that pointer as it was.
 */
#include "football/match/FEAP.h"

#include "core/QvLog.h"
#include "football/ai/ProxyAiSettings.h"
#include "football/match/DeploymentProviders.h"

namespace football {
namespace {

template <class Controller>
std::shared_ptr<Controller> Connect(const PlayerSetupDescriptor& player) {
  // The same controller goes to the view and, through the return value, into the stadium data;
  // that links the two.
  auto controller = std::make_shared<Controller>();
  player.view->AssignDravelAnimationController(controller);
  return controller;
}

StadiumSetupData ConnectStadium(const RevaziroVivariConfig& config) {
  StadiumSetupData stadium;
  stadium.pitchDescription = config.pitchDescription;
  stadium.netAnimationComponents = config.netAnimationObjects;
  for (int32_t number = 0; number < PlayersInMatch; ++number) {
    const PlayerId id = {number};
    const PlayerSetupDescriptor* player = config.GetPlayerSetupDescriptor(id);
    // An id without a descriptor gets no controller here and stays disabled in
    // CreateDeploymentProvider, so both loops have to skip the same ids.
    if (!player) continue;
    if (id.IsGoalkeeper())
      stadium.goalkeepers[size_t(id.TeamId())] = Connect<DravelGoalkeeperAnimationController>(*player);
    else
      stadium.footballers[id] = Connect<DravelFootballerAnimationController>(*player);
  }
  stadium.ballController = std::make_shared<BallController>();
  config.ballSetup.ballView->Init(stadium.ballController);
  for (const auto& view : config.goalColliderViews) {
    view->Initialize();
    stadium.goalColliders.push_back(view->Collider());
  }
  return stadium;
}

// Whoever isn't there takes no part.
ScenarioDeploymentProvider CreateDeploymentProvider(const RevaziroVivariConfig& config) {
  if (config.actionType != FootballActionType::FreePlay) {
    throw base::Exception("FEAP can not initialize RevaziroVivari. Unknown action type " +
                          base::ToText(config.actionType));
  }
  // Starting from all disabled, only configured players are overwritten: with descriptors for 0
  // and 9 alone, the others stay out.
  PitchDeploymentData data = PitchDeploymentData::GetAllDisabledDeploymentData();
  for (int32_t id = 0; id < PlayersInMatch; ++id)
    if (const PlayerSetupDescriptor* player = config.GetPlayerSetupDescriptor({id}))
      data.players[PlayerId{id}] = player->playerData;
  data.actionType = config.actionType;
  data.ball = config.ballSetup.initialPosition;
  data.aiTeamIsOnLeftSide = config.aIControlledTeamSideIsLeft;
  data.startsWithKickOff = config.startsWithKickOff;
  return ScenarioDeploymentProvider(std::move(data), config.GetPlayerWithTheBall().id);
}

}  // namespace

std::shared_ptr<RevaziroVivariAPI> FEAP::api;
FEAP::DebugServiceFactory FEAP::debugServices;

void FEAP::SetupRevaziroVivari(const RevaziroVivariConfig& engineConfig) {
  if (const auto problem = engineConfig.Validate()) {
    core::QvLog::FatalError("Can not setup football engine, config object is not valid: " + *problem, "FEAP");
    throw base::Exception("Can not setup Football Engine.");
  }
  // Comes before ConnectStadium, so an unknown action type throws while the views are still
  // untouched.
  ScenarioDeploymentProvider deployment = CreateDeploymentProvider(engineConfig);

  RevaziroVivariAPI::PlayerViews views;
  for (int32_t id = 0; id < PlayersInMatch; ++id)
    if (const PlayerSetupDescriptor* player = engineConfig.GetPlayerSetupDescriptor({id}))
      views[PlayerId{id}] = player->view;
  auto match = std::make_unique<FootballMatch>(engineConfig.footballMatchConfig);
  // C++ leaves the order of these arguments open, so a debug service factory can't count on the
  // views having their controllers yet.
  match->Initialize(ConnectStadium(engineConfig), deployment, CreateDebugService(views));
  // Has to stand between Initialize and the moves below, which empty both match and views.
  for (const auto& view : views)
    if (view) view->enableHeadLook = match->MatchContext().proxyAiSettings->enableHeadLook;

  api = std::make_shared<RevaziroVivariAPI>(std::move(match), std::move(views), engineConfig.ballSetup.ballView);
}

std::shared_ptr<DebugService> FEAP::CreateDebugService(const RevaziroVivariAPI::PlayerViews& views) {
  return debugServices ? debugServices(views) : nullptr;
}

// Gives up only this reference; whoever holds one from SharedAPI keeps the object alive.
void FEAP::ResetState() { api = nullptr; }

}  // namespace football
