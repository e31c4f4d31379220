/*
 * Readies the slow parts of a match scene over many frames, then puts the scene together in a
 * single call. PrepareMatchScene warms up pictures, sounds, shaders and figures and leaves the
 * stadium and the figures with ComingStadium, from where BuildMatchScene goes on. The build makes
 * the nodes and enters them into MatchSceneReferences, but makes no players: it leaves blueprints
 * that share one PlayerMaker. That maker counts through the players, so the order in which the
 * blueprints are called decides who is who.
 */
#include "match/scene/MatchScene.h"

#include "core/scene/PirrelHostraUtil.h"
#include "football/animation/AnimationEngineResources.h"
#include "football/ball/AnimateWave.h"
#include "football/views/DravelAnimationControllerView.h"
#include "match/data/MatchData.h"
#include "match/input/FingerGestures.h"
#include "match/scene/CameraPlaces.h"
#include "match/scene/ClearView.h"
#include "match/scene/MatchMarks.h"
#include "match/scene/PlayerIndicators.h"
#include "match/scene/PlayerJerseyProxy.h"
#include "match/scene/ShotEffects.h"
#include "match/scene/SoundManager.h"
#include "match/scene/TimescaleController.h"
#include "match/stadium/BallLook.h"
#include "match/stadium/Kits.h"
#include "model/squad/SquadDataWrapper.h"
#include "model/user/UserDataWrapper.h"
#include "platform/Services.h"
#include "platform/audio/AudioClip.h"
#include "platform/physics/Collider.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/render/LineRenderer.h"
#include "platform/render/PictureStream.h"
#include "platform/render/Renderer.h"
#include "platform/render/Texture.h"
#include "platform/storage/Assets.h"
#include "wire/messages/Packs.h"

namespace match {
namespace {

using platform::SceneNode;
using platform::Scenes;

// The heads of the user's side, then those of the others: as on the cards of the line-up, and anybody's where it has a
// gap.
std::array<int32_t, football::PlayersInMatch> HeadsOf(const MatchData& match) {
  // A gap, or a user or squad that is null, gets a head from the match id with the place appended.
  // Place 3 of the second side uses first + 3, so the two sides don't share these seeds, and the
  // same match gives the same seeds each time.
  std::array<int32_t, football::PlayersInMatch> heads = {};
  const auto fill = [&](const model::UserDataWrapper* user, size_t first) {
    const model::PlayerList players = user && user->squad ? user->squad->PlayersOnPitch() : model::PlayerList();
    for (size_t place = 0; place < size_t(football::PlayersInTeam); ++place) {
      const bool isKnown = place < players.size() && players[place];
      const std::string nobody = match.id + std::to_string(first + place);
      heads[first + place] = model::HeadLook::NumberOf(isKnown ? players[place]->head : nobody);
    }
  };
  fill(match.LocalUser().get(), 0);
  fill(match.NonLocalUser().get(), football::PlayersInTeam);
  return heads;
}

// Makes the figures of a highlight, one after the other: those of the user's side, then the others. In the next
// highlight everybody is the same person again.
class PlayerMaker {
 public:
  // The parameter has been moved from by the time the heads are read, hence this->matchData. It
  // also needs matchData to be declared before heads, since members are initialised in the order
  // of declaration.
  PlayerMaker(std::shared_ptr<const MatchData> matchData, MatchKits kits, PlayerJerseyProxy& jerseys)
      : matchData(std::move(matchData)), kits(kits), heads(HeadsOf(*this->matchData)), jerseys(jerseys) {}

  football::PlayerView Make() {
    // The blueprints don't say whom they want, so the counter alone decides. Callers have to make
    // the figures in the order of their ids and complete each set, or the next highlight begins
    // with the wrong player.
    const PlayerId player = {next};
    next = (next + 1) % football::PlayersInMatch;
    // The first figure of a new set: the lists still hold the jerseys of the last highlight, and
    // would grow with each one if they weren't emptied.
    if (player.id == 0) jerseys.attackingPlayersJerseys = jerseys.defendingPlayerJerseys = {};

    const football::PlayerLook look = kits.LookOf(player, heads[size_t(player.id)]);
    SceneNode& node = Scenes().Create("Player " + std::to_string(player.id));
    node.SetLayer(PlayersLayer);
    // The centre lies at half the height, 0.95 of 1.9, so the capsule stands on the node's origin,
    // where the feet are.
    node.AddComponent<platform::CapsuleCollider>(0.5f, 1.9f, Vector3{0, 0.95f, 0});
    // Only the user's side gets the trail, as SprintVFXController asks for the runners of team 0
    // alone.
    if (player.TeamId() == 0) AddSprintEffect(node, player);
    auto& view = node.AddComponent<football::DravelAnimationControllerView>(look);
    ShowLessOfWhoIsNear(&view);
    auto& jersey = node.AddComponent<PlayerJersey>();
    jersey.body = &view.Model().Body();
    jersey.inkColor = InkOn(look);
    (player.TeamId() == 0 ? jerseys.attackingPlayersJerseys : jerseys.defendingPlayerJerseys).emplace_back(&jersey);
    // The counter has just wrapped round to 0, so both lists are complete and the names can go
    // onto all the jerseys at once.
    if (next == 0) jerseys.SetPlayerNames(*matchData, matchData->isUserHome);
    return &view;
  }

 private:
  const std::shared_ptr<const MatchData> matchData;
  const MatchKits kits;
  const std::array<int32_t, football::PlayersInMatch> heads;
  // Held, or each highlight would read them anew.
  const std::shared_ptr<const football::PlayerFigures> figures = football::PlayerFigures::Shipped();
  // Has to outlive the maker. Both hang on the scene's own node: the jerseys as a component, the
  // maker by way of the blueprints.
  PlayerJerseyProxy& jerseys;
  int32_t next = 0;
};

// The line fades to 40% of its opacity at the far end: one that begins at 0.8 ends at 0.32.
platform::LineRenderer* AddLine(std::string name, base::Color color, float width, SceneNode& parent) {
  auto& line = Scenes().Create(std::move(name), &parent).AddComponent<platform::LineRenderer>();
  line.startColor = color;
  line.endColor = {color.r, color.g, color.b, color.a * 0.4f};
  line.startWidth = line.endWidth = width;
  return &line;
}

// Kits count the user's team as 0 wherever it plays, whereas fans are sorted by home and away. For
// a user who plays away, the home fans therefore take the shirt of team 1.
FanColors FansOf(const MatchData& match) {
  const MatchKits kits = MatchKits::Of(match);
  return {.home = kits.OfTeam(match.isUserHome ? 0 : 1).PlayersKit().shirt,
          .away = kits.OfTeam(match.isUserHome ? 1 : 0).PlayersKit().shirt};
}

// Brings something to the graphics card, by a picture that nobody sees.
void DrawOnce(const platform::Mesh& mesh, const platform::Material& material, bool hasBones = false) {
  platform::Graphics& graphics = platform::Graphics::Current();
  if (graphics.IsRecording()) return;
  const base::Matrix4 bone;
  // Without bones the span is empty; with them it holds a single matrix, which lasts until Draw
  // returns.
  const platform::Drawing drawing = {.mesh = &mesh, .material = &material, .bones = std::span(&bone, hasBones ? 1 : 0)};
  constexpr int32_t Depth = 24;
  graphics.Draw({.pixels = {0, 0, 1, 1}, .target = std::make_shared<platform::RenderTexture>(1, 1, Depth)},
                std::span(&drawing, 1));
}

SoundManager* AddSounds(SceneNode& parent) {
  auto& sounds = Scenes().Create("Sounds", &parent).AddComponent<SoundManager>();
  sounds.bgAudioSource = &Scenes().Create("Stadium sound", &sounds.Node()).AddComponent<platform::AudioSource>();
  sounds.effectsAudioSource = &Scenes().Create("Effects", &sounds.Node()).AddComponent<platform::AudioSource>();
  sounds.LoadClips();
  return &sounds;
}

}  // namespace

// The match data is taken by value, so that the routine holds it across the frames in which it
// waits.
base::Routine PrepareMatchScene(std::shared_ptr<const MatchData> matchData) {
  ComingStadium& stadium = ComingStadium::Instance();
  // Asked for first, so that the stadium can come along during the steps below; only the end of
  // the routine waits for it.
  stadium.Prepare({.fans = FansOf(*matchData)});
  for (const char* picture : {"Atlases/Match", "Atlases/Cards", "Atlases/Flags", "MatchScene/Stadium/Grass",
                              "MatchScene/Stadium/Boards", "MatchScene/Stadium/Crowd"}) {
    platform::PictureStream::Prepare({picture});
    co_await base::NextFrame();
  }
  for (const std::string& sound : platform::Resources().Paths("Sounds/Match")) {
    platform::Resources().Find<platform::AudioClip>(sound);
    co_await base::NextFrame();
  }
  const std::shared_ptr<platform::Mesh> quad = platform::MakeQuad();
  for (const std::string& path : platform::Resources().Paths("Shaders/Match")) {
    const platform::Material material(platform::Shader::Find(path + ".shader"));
    for (const bool hasBones : {false, true}) {
      // Only the shader of the figures is drawn a second time with bones. The paths come without
      // their extension, so the name itself has to end in "Figure".
      if (hasBones && !path.ends_with("Figure")) continue;
      DrawOnce(*quad, material, hasBones);
      co_await base::NextFrame();
    }
  }
  // Held twice: BuildMatchScene clears the stadium's hold once its maker has one, and the local
  // one keeps the figures for the rest of this loop.
  const auto figures = stadium.players = football::PlayerFigures::Shipped();  // the match may open meanwhile
  const MatchKits kits = MatchKits::Of(*matchData);
  const auto heads = HeadsOf(*matchData);
  for (int32_t player = 0; player < football::PlayersInMatch; ++player) {
    const std::string hairStyle = kits.LookOf({player}, heads[size_t(player)]).hairStyle;
    co_await base::NextFrame();
    figures->Near(hairStyle);
    co_await base::NextFrame();
    figures->Far(hairStyle);
  }
  while (!stadium.Ready()) co_await base::NextFrame();
  // A copy, since the loop below waits between the meshes and shouldn't depend on what
  // ComingStadium holds by then.
  const StadiumMeshes meshes = *stadium.Ready();
  const platform::Material plain(platform::Shader::Find("Shaders/Match/Solid.shader"));
  // The mesh is what matters here, so a plain shader will do for all three. One that is missing is
  // skipped.
  for (const auto& mesh : {meshes.stands, meshes.blades, meshes.crowd}) {
    if (mesh) DrawOnce(*mesh, plain);
    co_await base::NextFrame();
  }
}

MatchSceneReferences& BuildMatchScene(const std::shared_ptr<MatchData>& matchData, StadiumLook look,
                                      const PropBehaviours& propBehaviours) {
  football::AnimationEngineResources::I().Library();  // read now, so that the first highlight begins at once
  const MatchKits kits = MatchKits::Of(*matchData);
  look.fans = FansOf(*matchData);
  const Stadium& stadium = BuildStadium(look);
  SceneNode& own = Scenes().Create("Match scene");
  auto& scene = own.AddComponent<MatchSceneReferences>();
  auto& jerseys = own.AddComponent<PlayerJerseyProxy>();
  jerseys.nameFont = platform::Font::Find("Fonts/NeusaNextStd/neusa next std compact medium 36453 SDF");
  jerseys.numberFont = platform::Font::Find("Fonts/Qanelas/Qanelas-Heavy SDF");

  // All three player blueprints hold this same maker. With one maker each, every one of them would
  // start to count at player 0.
  const auto maker = std::make_shared<PlayerMaker>(matchData, kits, jerseys);
  // Only after the maker has been made, or the figures could be let go and read anew.
  ComingStadium::Instance().players = nullptr;  // the maker has them
  const MatchBlueprints::Player make = [maker] { return maker->Make(); };
  scene.matchBlueprints = {.ballBlueprint = [] { return &AddBall(); },
                           .homePlayerBlueprint = make,
                           .awayPlayerBlueprint = make,
                           .goalkeeperBlueprint = make};
  scene.ball = &AddBall(&own);

  SceneNode& eye = Scenes().Create("Main camera", &own);
  eye.SetTag("MainCamera");
  scene.mainCamera = &eye.AddComponent<platform::Camera>();
  scene.mainCamera->fieldOfView = 50;
  scene.mainCamera->nearClipPlane = 0.1f;
  scene.mainCamera->cullingMask = ~platform::LayerMask(core::PirrelHostraUtil::UiLayer);
  eye.SetPosition({0, 12, -24});
  // After the position, from which the direction is reckoned.
  eye.LookAt({});
  AddCameras(own, scene.ball->Node());
  eye.AddComponent<MainCameraRig>();

  own.AddComponent<TimescaleController>();
  own.AddComponent<FingerGestures>();
  SceneNode& ground = Scenes().Create("Ground to touch", &own);
  ground.SetLayer(GroundLayer);
  ground.AddComponent<platform::BoxCollider>(Vector3{200, 0.02f, 160});
  // Before the indicators: AddPlayerIndicators hangs the selection arrows below
  // scene.movementArrows, which must be there by then.
  AddMatchMarks(scene);
  AddPlayerIndicators(scene);
  AddShotEffects(scene);

  // Needs at least one collider in the away net; the wave of the first stands for the goal.
  scene.goalNetAway = stadium.awayNetColliders.front()->animateWave;
  scene.trajectoryRenderer = AddLine("Trajectory", {1, 1, 1, 0.8f}, 0.08f, own);
  scene.slingshotTrajectory = AddLine("Slingshot trajectory", {1, 0.85f, 0.2f, 0.9f}, 0.12f, own);
  // AddLine has set both ends to 0.12, so this has to follow it.
  scene.slingshotTrajectory->startWidth = 0.03f;  // right before the camera
  scene.movementTrajectory = AddLine("Movement trajectory", {0.35f, 0.9f, 1, 0.9f}, 0.14f, own);

  auto& props = Scenes().Create("Props", &own).AddComponent<PropManager>();
  props.blueprints = MakePropBlueprints(propBehaviours);
  scene.propManager = &props;
  scene.soundManager = AddSounds(own);
  return scene;
}

}  // namespace match
