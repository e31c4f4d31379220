// Shows what a player does in one of the highlights of play_highlights, close by.

#include "base/Program.h"
#include "football/match/FootballMatchContext.h"
#include "football/views/DravelAnimationControllerView.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "match/stadium/StadiumScene.h"
#include "match/tests/PlayedHighlight.h"
#include "platform/render/Camera.h"
#include "tools/scenarios/PictureStrip.h"

namespace {

using namespace match;

constexpr const char* Help =
    "show_highlight FILE.png SEED PLAYER SECOND   a strip of pictures around that moment\n"
    "  --every SECONDS   between two of them, 0.05 if not given\n"
    "  --above           from above\n";

class Photographer final : public football::DiagnosticSystem {
 public:
  Photographer(PlayerId player, float from, float every, bool isAbove)
      : player(player), next(from), every(every), isAbove(isAbove) {
    camera.SetTag("MainCamera");
    camera.AddComponent<platform::Camera>().fieldOfView = 24;
  }

  void OnAfterTickUpdate() override {
    constexpr size_t Most = 24;
    if (MatchContext()->CurrentTime().time < next || pictures.size() == Most) return;
    next += every;
    const Vector3 middle = MatchContext()->playerMotions.position[player] + base::Up * 0.9f;
    camera.SetPosition(middle + (isAbove ? Vector3{0, 9, -0.01f} : Vector3{0, 1, -6.5f}));
    camera.LookAt(middle);
    pictures.push_back(platform::TakePicture());
  }

  const std::vector<platform::Picture>& Pictures() const { return pictures; }

 private:
  platform::SceneNode& camera = platform::Scenes().Create("Camera");
  const PlayerId player;
  float next;
  const float every;
  const bool isAbove;
  std::vector<platform::Picture> pictures;
};

// The stage has neither stadium nor figures.
void Dress() {
  platform::Screen().SetDisplay({.width = 480, .height = 360});
  BuildStadium({});
  const auto next = std::make_shared<int32_t>(0);
  const MatchBlueprints::Player figure = [next, kits = MatchKits::Of(0, 1)] {
    const PlayerId id = {(*next)++ % football::PlayersInMatch};
    platform::SceneNode& node = platform::Scenes().Create("Player");
    return football::PlayerView(&node.AddComponent<football::DravelAnimationControllerView>(kits.LookOf(id, id.id)));
  };
  auto& scene = base::Deref(platform::Scenes().First<MatchSceneReferences>());
  scene.matchBlueprints = {.homePlayerBlueprint = figure, .awayPlayerBlueprint = figure, .goalkeeperBlueprint = figure};
  scene.ball = &AddBall();
}

int Main(base::Arguments& arguments) {
  const bool isAbove = arguments.Take("--above");
  const float every = arguments.TakeNumber("--every", 0.05f);
  const std::string file = arguments.Next("FILE.png");
  const auto seed = arguments.NextNumber<int32_t>("SEED");
  const PlayerId player = {arguments.NextNumber<int32_t>("PLAYER")};
  const auto second = arguments.NextNumber<float>("SECOND");
  arguments.End();

  HighlightStage stage;
  Dress();
  const auto photographer = std::make_shared<Photographer>(player, second - 8 * every, every, isAbove);
  Play(stage, HighlightKind::OfMatches(seed), photographer);
  if (photographer->Pictures().empty()) throw base::WrongUse("The highlight ends before");
  football::SavePictureStrip(photographer->Pictures(), file, 6);
  return 0;
}

}  // namespace

int main(int count, char** arguments) { return base::RunProgram(Help, Main, count, arguments); }
