#include "screens/match/TackleIndicatorRenderer.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "model/traits/TraitsModel.h"
#include "screens/kit/Tween.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

// One player of the duel.
struct Side {
  ui::Image& banner;
  ui::Label &role, &stat, &win;
};

}  // namespace

void TackleIndicatorRenderer::Describe(base::Description<TackleIndicatorRenderer>& type) {
  using Self = TackleIndicatorRenderer;
  type.Name("TackleIndicatorRenderer").Base<Control>();
  ui::SkinParts<&Self::indicatorParent, &Self::userBg, &Self::opponentBg, &Self::middleLine, &Self::userLabel,
                &Self::userPlayerOvrLabel, &Self::userWinLabel, &Self::opponentLabel, &Self::opponentPlayerOvr,
                &Self::opponentWinLabel>(type);
}

void TackleIndicatorRenderer::OnStartInRuntime() {
  Control::OnStartInRuntime();
  indicatorParent->SetVisible(isAnimationInProgress);
}

void TackleIndicatorRenderer::StandOver(ui::UiVector2 place) {
  const ui::UiBounds panel = indicatorParent->BoundsOnScreen();
  const float middle = App()->Size().width / 2, reach = std::max(middle - panel.width / 2, 0.f);
  indicatorParent->CenterAtGlobalPosition(
      {std::clamp(place.x, middle - reach, middle + reach), place.y - panel.height / 2});
}

base::Routine TackleIndicatorRenderer::IndicatorAnimation(match::PlayerId tackledPlayer, match::PlayerId tacklingPlayer,
                                                          bool userHasBall, bool isTackleSuccessful) {
  constexpr float Narrow = 20, Wide = 300, LineHeight = 200;  // scaled pixels
  constexpr float QuickSeconds = 0.2f, ScaleSeconds = 0.3f, ReadSeconds = 0.3f;
  constexpr float Loser = 0.9f, Winner = 1.1f;
  const Side user = {*userBg, *userLabel, *userPlayerOvrLabel, *userWinLabel};
  const Side opponent = {*opponentBg, *opponentLabel, *opponentPlayerOvr, *opponentWinLabel};
  const Side &attacker = userHasBall ? user : opponent, &defender = userHasBall ? opponent : user;
  const Side &winner = isTackleSuccessful ? defender : attacker, &loser = isTackleSuccessful ? attacker : defender;

  const auto& stats = model::TraitsModel::Instance().movementStats;
  attacker.role.SetKey("HybridMatchScreen_AttackingLabel");
  defender.role.SetKey("HybridMatchScreen_DefendingLabel");
  attacker.stat.SetText(std::to_string(base::At(stats, tackledPlayer.id)));
  defender.stat.SetText(std::to_string(base::At(stats, tacklingPlayer.id)));
  winner.win.SetText(content::QvLocalization::Get(isTackleSuccessful ? "Dribble_DefenderWon" : "Dribble_AttackerWon"));
  for (const Side* side : {&user, &opponent}) {
    side->banner.SetWidth(ui::ScaledPixels(Narrow));
    side->banner.SetUniformScale(1);
    for (ui::Label* label : {&side->role, &side->stat, &side->win}) label->SetAlpha(0);
  }
  middleLine->SetHeight(ui::ScaledPixels(0));
  SetVisible(true);
  indicatorParent->SetVisible(true);
  indicatorParent->SetAlpha(1);
  isAnimationInProgress = true;

  for (RealSteps line(QuickSeconds); line.Next(); co_await base::NextFrame())
    middleLine->SetHeight(ui::ScaledPixels(LineHeight * SmoothStep(line.Progress())));
  for (RealSteps open(QuickSeconds); open.Next(); co_await base::NextFrame())
    for (const Side* side : {&user, &opponent})
      side->banner.SetWidth(ui::ScaledPixels(base::Lerp(Narrow, Wide, SmoothStep(open.Progress()))));
  for (RealSteps fade(QuickSeconds); fade.Next(); co_await base::NextFrame())
    for (const Side* side : {&user, &opponent})
      for (ui::Label* label : {&side->role, &side->stat}) label->SetAlpha(SmoothStep(fade.Progress()));
  co_await platform::RealSeconds(QuickSeconds);

  for (RealSteps grow(ScaleSeconds); grow.Next(); co_await base::NextFrame()) {
    winner.banner.SetUniformScale(base::Lerp(1, Winner, SmoothStep(grow.Progress())));
    loser.banner.SetUniformScale(base::Lerp(1, Loser, SmoothStep(grow.Progress())));
  }
  for (RealSteps fade(QuickSeconds); fade.Next(); co_await base::NextFrame())
    for (ui::Label* label : {&winner.role, &winner.stat}) label->SetAlpha(1 - SmoothStep(fade.Progress()));
  for (RealSteps fade(QuickSeconds); fade.Next(); co_await base::NextFrame())
    winner.win.SetAlpha(SmoothStep(fade.Progress()));
  co_await platform::RealSeconds(ReadSeconds);
  for (RealSteps fade(QuickSeconds); fade.Next(); co_await base::NextFrame())
    indicatorParent->SetAlpha(1 - SmoothStep(fade.Progress()));

  isAnimationInProgress = false;
  indicatorParent->SetVisible(false);
  SetVisible(false);
}

}  // namespace screens
