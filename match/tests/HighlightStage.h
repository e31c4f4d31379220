#pragma once

#include <optional>

#include "core/tests/TestWorld.h"
#include "football/ball/GoalColliders.h"
#include "football/views/GoalNet.h"
#include "match/data/MatchData.h"
#include "match/highlight/HighlightContext.h"
#include "match/scene/GoalkeeperRainbowTarget.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/TimescaleController.h"
#include "model/traits/TraitsModel.h"
#include "platform/Services.h"
#include "platform/scene/Scenes.h"
#include "platform/storage/TemporaryFolder.h"

namespace match {

// A game with the least match scene in which highlights can be played, and nobody sees them.
class HighlightStage {
 public:
  HighlightStage() {
    auto& references = platform::Scenes().Create("Match").AddComponent<MatchSceneReferences>();
    references.Node().AddComponent<TimescaleController>();
    const MatchBlueprints::Player figure = [] {
      return football::PlayerView(&platform::Scenes().Create("Player").AddComponent<Figure>());
    };
    references.matchBlueprints = {
        .homePlayerBlueprint = figure, .awayPlayerBlueprint = figure, .goalkeeperBlueprint = figure};
    references.ball = &platform::Scenes().Create("Ball").AddComponent<football::BallControllerView>();
    references.goalTarget = &platform::Scenes().Create("Goal target");

    auto& target = platform::Scenes().Create("Rainbow target").AddComponent<GoalkeeperRainbowTarget>();
    target.greenPart = &platform::Scenes().Create("Green", &target.Node());
    target.yellowPart = &platform::Scenes().Create("Yellow", &target.Node());
    references.goalkeeperRainbowTarget = &target;

    for (const bool isLeft : {true, false}) {
      football::AddGoalNet({}, isLeft);
      const football::GoalFrame frame = football::GoalFrame::Of({}, isLeft);
      AddPost(frame.left, frame.left + frame.up);
      AddPost(frame.right, frame.right + frame.up);
      AddPost(frame.left + frame.up, frame.right + frame.up);
    }
    model::TraitsModel::Instance().SetDefaultValues(75, 72);
  }

  // What was logged since the last call, without what only informs.
  std::vector<std::string> Errors() {
    std::vector<std::string> lines = game.log.Take();
    std::erase_if(lines, [](const std::string& line) { return line.starts_with("Info"); });
    return lines;
  }

  core::TestWorld game;
  platform::TemporaryFolder device;
  platform::Services services{platform::FolderPaths::Under(platform::ShippedFolder(), device.path)};

 private:
  struct Figure final : football::IDravelAnimationControllerView {
    void AssignDravelAnimationController(std::shared_ptr<football::DravelAnimationController>) override {}
    void ApplyStateToSceneNodes(const football::AnimationTime&, float) override {}
  };

  static void AddPost(Vector3 from, Vector3 to) {
    platform::SceneNode& post = platform::Scenes().Create("Post");
    post.SetPosition((from + to) / 2);
    post.SetRotation(base::Quaternion::FromTo(base::Up, to - from));
    post.SetLocalScale({1, (to - from).Length(), 1});
    auto& view = post.AddComponent<football::PhysicalCapsuleColliderView>();
    view.radius = football::GoalPostRadius;
    view.elasticity = football::GoalPostElasticity;
  }
};

}  // namespace match
