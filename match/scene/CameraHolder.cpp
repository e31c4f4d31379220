#include "match/scene/CameraHolder.h"

#include <array>

#include "core/QvTimer.h"
#include "football/match/PitchDescription.h"
#include "match/highlight/HighlightContextBase.h"
#include "match/input/FingerGestures.h"
#include "match/scene/MatchSceneReferences.h"
#include "match/scene/TimescaleController.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

namespace match {
namespace {

struct HeldCamera {
  base::Handle<CameraMount> mount;
  bool followsFinger = false;
};

std::array<HeldCamera, std::size(CameraNodes)>& Held() {
  static std::array<HeldCamera, std::size(CameraNodes)> byType;
  return byType;
}

// Over who has shot and now runs after the ball one sees it go in. Below the goal there has to be room for him, and for
// what is said of the shot.
CameraPlace WithGoalAboveWords(CameraPlace place, Vector3 goal) {
  constexpr float OverShooter = 3.4f;  // metres
  constexpr float BelowGoal = 0.48f;   // of the screen, from the top
  place.from.y = std::max(place.from.y, OverShooter);
  const Vector3 toGoal = goal - place.from, ahead = place.to - place.from;
  const float above = std::atan((1 - 2 * BelowGoal) * std::tan(place.fieldOfView * base::DegreesToRadians / 2));
  const float rise = std::atan2(toGoal.y, std::hypot(toGoal.x, toGoal.z)) - above;
  place.to.y = place.from.y + std::tan(rise) * std::hypot(ahead.x, ahead.z);
  return place;
}

}  // namespace

void CameraHolder::Initialize() {
  for (size_t i = 0; i < std::size(CameraNodes); ++i) {
    platform::SceneNode* node = platform::Scenes().Find(CameraNodes[i]);
    const auto mounts = node ? node->GetComponentsOfTree<CameraMount>() : std::vector<CameraMount*>();
    Held()[i] = {.mount = mounts.empty() ? nullptr : mounts.front()};
  }
  if (FingerGestures* gestures = FingerGestures::Instance()) {
    gestures->OnFingerUpdate -= &CameraHolder::RotateCameras;
    gestures->OnFingerUpdate += &CameraHolder::RotateCameras;
  }
}

void CameraHolder::ResetState() { Held() = {}; }

CameraMount* CameraHolder::GetCamera(CameraType type) { return Held().at(size_t(type)).mount.Get(); }

void CameraHolder::SetPriority(CameraType type, int32_t priority) {
  if (CameraMount* camera = GetCamera(type)) camera->SetPriority(priority);
}

void CameraHolder::Cut() {
  const platform::Camera* eye = platform::Camera::Main();
  if (auto* rig = eye ? eye->Node().GetComponent<MainCameraRig>() : nullptr) rig->Cut();
}

// From right behind the ball, as after a soft shot, one would see only the back of who shoots.
void CameraHolder::WatchShot() {
  constexpr int32_t OverAll = 110;
  constexpr float HeadHeight = 2;
  const CameraMount* shooting = GetCamera(CameraType::Shooting);
  CameraMount* camera = GetCamera(CameraType::AfterShot);
  if (!camera || !shooting) return;
  const bool seesGoal = shooting->Place().from.y > HeadHeight;
  camera->standsAt =
      WithGoalAboveWords((seesGoal ? shooting : camera)->Place(), football::PitchDescription().GetGoalPosition(false));
  camera->SetPriority(OverAll);
  if (!seesGoal) Cut();
}

void CameraHolder::WatchScorer() {
  constexpr int32_t OverShot = 120;
  const HighlightContextBase* context = HighlightContextBase::I();
  if (!context || !context->ScorerId().IsValid()) return;
  SetPriority(CameraType::Scorer, OverShot);
  // The ball has been seen in slow motion; joy has its own pace.
  if (auto* time = TimescaleController::Instance()) time->ResetMode(TimescaleMode::AfterShotSlowdown);
}

void CameraHolder::SubscribeCameraRotation(CameraType type) { Held().at(size_t(type)).followsFinger = true; }

void CameraHolder::UnsubscribeCameraRotation(CameraType type) { Held().at(size_t(type)).followsFinger = false; }

void CameraHolder::UnsubscribeAllCameraRotations() {
  for (HeldCamera& camera : Held()) camera.followsFinger = false;
}

void CameraHolder::ForceOrbitalAxisValue(CameraMount& camera, float degrees) {
  constexpr float RestSeconds = 0.1f;
  camera.orbit.degrees = degrees;
  if (!std::exchange(camera.orbit.recentres, false)) return;
  core::QvTimer::Starter().Start(RestSeconds, [held = base::Handle<CameraMount>(&camera)] {
    if (held) held->orbit.recentres = true;
  });
}

void CameraHolder::RotateCameras(const Finger& finger) {
  constexpr float DegreesPerWidth = 180;
  const HighlightContextBase* context = HighlightContextBase::I();
  const platform::Camera* eye = platform::Camera::Main();
  const bool isForPlayer = FingerGestures::Instance()->IsAnyTaken() || finger.pressed == Pressed::PlayerWithBall;
  if (!context || !eye || isForPlayer || finger.isUp) return;
  const PlayerId player = context->VeskDesignatedPlayerId();
  if (!player.IsValid()) return;
  const bool isBelowFinger = eye->WorldToScreenPoint(context->GetPlayerPosition(player)).y < finger.position.y;
  const float aside = finger.movement.x / float(platform::Screen().Width()) * DegreesPerWidth;
  // The grass goes with the finger, before and behind the player.
  for (HeldCamera& camera : Held())
    if (camera.followsFinger && camera.mount) camera.mount->orbit.input += isBelowFinger ? -aside : aside;
}

}  // namespace match
