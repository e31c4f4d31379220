#include "screens/match/PlayerIndicatorRenderer.h"

#include "core/HostraProxy.h"
#include "match/settings/SimulationSettings.h"
#include "model/traits/TraitsModel.h"
#include "platform/input/Screen.h"
#include "platform/render/Camera.h"
#include "screens/kit/NotchControls.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Place.h"
#include "screens/kit/Tween.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using match::Vector2;
using match::Vector3;

Vector2 FromTop(Vector3 onScreen) { return {onScreen.x, float(platform::Screen().Height()) - onScreen.y}; }

}  // namespace

void PlayerIndicatorRenderer::Describe(base::Description<PlayerIndicatorRenderer>& type) {
  using Self = PlayerIndicatorRenderer;
  type.Name("PlayerIndicatorRenderer").Base<Control>();
  type.Field<&Self::UserColor>("UserColor").Field<&Self::OpponentColor>("OpponentColor");
  type.Field<&Self::SelectedIndicatorColor>("SelectedIndicatorColor");
  type.Field<&Self::TackleWonColor>("TackleWonColor").Field<&Self::TackleLostColor>("TackleLostColor");
  ui::SkinParts<&Self::indicatorGroup, &Self::infoGroup, &Self::traitGroup, &Self::tackleGroup,
                &Self::tackleResultGroup, &Self::tackleSuccessGroup, &Self::tackleFailedGroup, &Self::indicatorImage,
                &Self::infoBack, &Self::traitIcon, &Self::tackleIcon, &Self::tackleResultBackground,
                &Self::tackleResultImage, &Self::infoLabel, &Self::tackleResultLabel>(type);
}

void PlayerIndicatorRenderer::Initialize(match::PlayerId playerId, int32_t ovr, bool isUser) {
  player = playerId;
  isUsers = isUser;
  infoLabel->SetText(std::to_string(ovr));
  const auto trait = model::TraitsModel::Instance().GetPlayerTrait(playerId.id);
  traitGroup->SetVisible(trait != model::MatchTraits::Trait::None);
  if (traitGroup->Visible()) traitIcon->SetSource(model::TraitsModel::GetTraitIcon(trait));
}

Vector2 PlayerIndicatorRenderer::ClampPositionToEdgeOfScreen(Vector2 position, Vector2 playerWithBall, Vector2 screen,
                                                             float margin) {
  const Vector2 from = {std::clamp(playerWithBall.x, margin, screen.x - margin),
                        std::clamp(playerWithBall.y, margin, screen.y - margin)};
  const Vector2 way = position - from;
  const auto shareUntil = [margin](float start, float length, float size) {
    if (length == 0) return 1.0f;
    return std::min(((length > 0 ? size - margin : margin) - start) / length, 1.0f);
  };
  return from + way * std::min(shareUntil(from.x, way.x, screen.x), shareUntil(from.y, way.y, screen.y));
}

void PlayerIndicatorRenderer::ShowIndicator(Vector3 playerPosition, std::optional<Vector3> playerWithBallPosition,
                                            IndicatorType indicatorType) {
  using enum IndicatorType;
  constexpr float SmallScale = 1, LargeScale = 1.33f;
  const platform::Camera* eye = platform::Camera::Main();
  if (!eye) return HideIndicator();
  const Vector3 head = playerPosition + base::Up * match::SimulationSettings::I().indicatorOffset;
  const Vector3 onScreen = eye->WorldToScreenPoint(head);
  const Vector2 screen = {float(platform::Screen().Width()), float(platform::Screen().Height())};
  Vector2 place = FromTop(onScreen);
  const bool isInPicture = place.x >= 0 && place.x <= screen.x && place.y >= 0 && place.y <= screen.y;
  const bool isShown = onScreen.z > 0 && !(indicatorType == None && isInPicture);
  SetVisible(isShown);
  if (!isShown) return;

  float turn = 0;
  if (playerWithBallPosition && !isInPicture) {
    const Vector2 ball = FromTop(eye->WorldToScreenPoint(*playerWithBallPosition));
    const Vector2 notch = {0, TopNotchControl::NotchHeight()};
    place = notch + ClampPositionToEdgeOfScreen(place - notch, ball - notch, screen - notch,
                                                indicatorGroup->Size().width * GlobalScale().x);
    const Vector2 way = place - ball;
    turn = std::atan2(-way.x, way.y) / base::DegreesToRadians;  // the picture points down
  }
  const bool isSelected = indicatorType == Selected, isColored = indicatorType == Color;
  const ui::UiColor sideColor = isUsers ? UserColor : OpponentColor;
  const bool isFilled = isSelected || isColored || indicatorType == SpecialFriendNextToSwitch;
  if (std::exchange(isTriangleFilled, isFilled) != isFilled)
    indicatorImage->SetSource(isFilled ? "UI/Match/InMatch/PlayerInfo/IndicatorTriangle.png"
                                       : "UI/Shoot/Triangle_Stroke.png");
  indicatorImage->SetColor(isSelected ? SelectedIndicatorColor : isColored ? sideColor : ui::UiColor::White);
  indicatorGroup->SetUniformScale(indicatorType == Simple && isInPicture ? SmallScale : LargeScale);
  indicatorGroup->SetRotation(turn);
  infoBack->SetColor(isSelected ? SelectedIndicatorColor : sideColor);
  infoLabel->SetColor(isSelected ? ui::UiColor::Black : ui::UiColor::White);
  infoGroup->SetVisible(isInPicture && !tackleGroup->Visible() && (isSelected || isColored || indicatorType == Simple));
  CenterAtGlobalPosition({place.x, place.y});
  if (tackleGroup->Visible()) KeepWordOnScreen();
}

// The player may run along its edge.
void PlayerIndicatorRenderer::KeepWordOnScreen() {
  constexpr float Gap = 12;
  const ui::UiBounds screen = tackleResultGroup->BoundsOf(*App());
  const float middle = tackleResultGroup->Size().width / 2, reach = tackleResultLabel->Size().width / 2 + Gap;
  const float nearest = std::max(std::min(middle, screen.Right() - reach), screen.Left() + reach);
  PlaceOf(*tackleResultLabel).SetHorizontalCenter(nearest - middle);
}

// The boot of the one who tackled turns into what came of it.
void PlayerIndicatorRenderer::ShowTackleResult(bool isSuccess, bool isUserInPossession) {
  const bool hasWon = isSuccess && !isUserInPossession;
  const ui::UiColor color = hasWon ? TackleWonColor : TackleLostColor;
  tackleResultLabel->SetKey(!isSuccess ? "PlayerIndicatorRenderer_TackleFailure"
                            : hasWon   ? "PlayerIndicatorRenderer_TackleSuccess"
                                       : "PlayerIndicatorRenderer_TackleLost");
  tackleSuccessGroup->SetVisible(isSuccess);
  tackleFailedGroup->SetVisible(!isSuccess);
  tackleResultBackground->SetColor(color);
  tackleResultImage->SetColor(hasWon ? ui::UiColor::Black : ui::UiColor::White);
  tackleResult.Stop();
  tackleResult = core::HostraProxy::StartFrameRoutine(AnimateTackleResult());
}

base::Routine PlayerIndicatorRenderer::AnimateTackleResult() {
  constexpr float SecondsToFade = 0.4f, SecondsToRead = 2.2f;
  tackleGroup->SetVisible(true);
  const auto show = [this](float share) {
    tackleResultGroup->SetAlpha(share);
    tackleIcon->SetAlpha(1 - share);
  };
  co_await RealPhase(SecondsToFade, [&](float way) { show(SmoothStep(way)); });
  co_await platform::RealSeconds(SecondsToRead);
  co_await RealPhase(SecondsToFade, [&](float way) { tackleResultGroup->SetAlpha(1 - SmoothStep(way)); });
  tackleGroup->SetVisible(false);
}

void PlayerIndicatorRenderer::ResetState() {
  tackleResult.Stop();
  tackleGroup->SetVisible(false);
  HideIndicator();
}

void PlayerIndicatorRenderer::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  SetVisible(true);
  infoGroup->SetVisible(true);
}

void PlayerIndicatorRenderer::OnDestroy() {
  Control::OnDestroy();
  tackleResult.Stop();
}

}  // namespace screens
