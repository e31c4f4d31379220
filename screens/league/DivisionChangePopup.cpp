#include "screens/league/DivisionChangePopup.h"

#include <algorithm>
#include <cmath>

#include "core/FrameRoutines.h"
#include "core/HostraProxy.h"
#include "model/competitions/DivisionModel.h"
#include "platform/frame/Engine.h"
#include "screens/home/MainScreen.h"
#include "screens/kit/Tween.h"
#include "ui/overlays/PopupController.h"
#include "ui/tree/Application.h"
#include "wire/sample/World.h"

namespace screens {
namespace {

using platform::RealSeconds;

constexpr ui::UiColor PromotionColor = ui::UiColor::FromRgb(0x3EFD86), DemotionColor = ui::UiColor::FromRgb(0xFF3B49);
constexpr float ActivationSeconds = 0.7f;
constexpr float ArrowWay = 15;

struct DivisionChangePopupData : ui::PopupController::PopupData {
  explicit DivisionChangePopupData(DivisionChangePopup::Result result) : result(std::move(result)) {}
  bool IsValid() const override { return result != nullptr; }
  void Show() override { base::Deref(ui::Application::CurrentApp()).Popups().Open<DivisionChangePopup>(result); }

  DivisionChangePopup::Result result;
};

// In real time.
base::Routine Play(float seconds, base::Callback<void(float)> show) {
  return core::AnimationFrameRoutine(std::move(show), seconds, nullptr, true);
}

}  // namespace

void DivisionChangePopup::Describe(base::Description<DivisionChangePopup>& type) {
  using Self = DivisionChangePopup;
  type.Name("DivisionChangePopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::divisionList, &Self::promotionAnimation, &Self::animationBg, &Self::animationLabel,
                &Self::arrow1, &Self::arrow2, &Self::arrow3, &Self::arrow4, &Self::spinnerControl>(type);
}

void DivisionChangePopup::Queue(Result result) {
  ui::PopupController::Instance().ShowPopup(std::make_shared<DivisionChangePopupData>(std::move(result)), true);
}

void DivisionChangePopup::OnConstructed(Result newResult) {
  TellmarBlurFullscreenPopup::OnConstructed();
  result = newResult ? std::move(newResult)
                     : std::make_shared<model::PreviousLeagueResultWrapper>(*Communication::SampleLeagueResult());
}

void DivisionChangePopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  auto& divisions = model::DivisionModel::Instance();
  SafeSubscribe(divisions.ModelUpdated, {this, &DivisionChangePopup::RefreshContent});
  if (divisions.Divisions().empty()) return divisions.GetAllDivisions();
  RefreshContent();
}

void DivisionChangePopup::OnClosingFinished() {
  TellmarBlurFullscreenPopup::OnClosingFinished();
  auto* main = MainScreen::Instance();
  if (main && result->IsUserWinner()) main->OpenSubScreen("HomeSubScreen", {});
}

void DivisionChangePopup::OnDestroy() {
  activation.Stop();
  TellmarBlurFullscreenPopup::OnDestroy();
}

void DivisionChangePopup::RefreshContent() {
  const auto& divisions = model::DivisionModel::Instance();
  spinnerControl->SetVisible(divisions.IsLoading());
  divisionList->SetVisible(!divisions.IsLoading());
  if (divisions.IsLoading() || divisions.Divisions().empty()) return;
  const auto rows = std::make_shared<ui::DataList>();
  for (auto division = divisions.Divisions().rbegin(); division != divisions.Divisions().rend(); ++division) {
    auto row = **division;
    row.isActive = row.divisionId == result->previousDivision->divisionId;
    rows->emplace_back(std::move(row));
  }
  divisionList->SetDataProvider(rows);
  activation.Stop();
  activation = core::HostraProxy::StartFrameRoutine(MoveToNewDivision());
}

int DivisionChangePopup::RowOf(int32_t divisionId) const {
  const auto& rows = *divisionList->DataProvider();
  for (size_t row = 0; row < rows.size(); ++row)
    if (ui::GetData<model::DivisionInfoWrapper>(rows[row]).divisionId == divisionId) return int(row);
  return 0;
}

void DivisionChangePopup::ShowActive(int row, bool isActive) {
  auto& item = *divisionList->GetListItem(row);
  auto division = ui::GetData<model::DivisionInfoWrapper>(item.Data());
  division.isActive = isActive;
  item.SetData(std::move(division));
}

base::Routine DivisionChangePopup::MoveToNewDivision() {
  const int from = RowOf(result->previousDivision->divisionId), to = RowOf(result->currentDivision->divisionId);
  co_await base::NextFrame();
  divisionList->SetSelectedIndex(from);
  divisionList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
  co_await base::WaitUntil([this] { return App() && App()->Popups().TopControl() == this; });
  co_await RealSeconds(0.6f);
  if (from == to) co_return;

  co_await ShowBanner();
  ShowActive(from, false);
  divisionList->AnimateScrollToSelected = true;
  divisionList->SetSelectedIndex(to);
  divisionList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered, {}, ActivationSeconds);
  co_await RealSeconds(ActivationSeconds);
  ShowActive(to, true);
  co_await Play(ActivationSeconds / 2, [this, to](float progress) {
    divisionList->GetListItem(to)->SetUniformScale(std::lerp(0.85f, 1.0f, SmoothStep(progress)));
  });
}

base::Routine DivisionChangePopup::ShowBanner() {
  const bool isPromotion = result->LeagueEndType() == model::LeagueEndType::Promotion;
  const std::vector arrows = {arrow1, arrow2, arrow3, arrow4};
  animationLabel->SetKey(isPromotion ? "DivisionChangePopup_PromotedLabel" : "DivisionChangePopup_DemotedLabel");
  animationLabel->SetAlpha(0);
  animationBg->SetColor(isPromotion ? PromotionColor : DemotionColor);
  animationBg->SetProgress(0);
  std::vector<float> y;
  for (const auto& arrow : arrows) {
    arrow->SetFlipDirection(isPromotion ? ui::FlipDirection::None : ui::FlipDirection::Vertical);
    arrow->SetAlpha(0);
    y.push_back(arrow->Y());
  }
  promotionAnimation->SetVisible(true);
  co_await Play(0.2f, [this](float progress) { animationBg->SetProgress(SmoothStep(progress)); });
  co_await Play(1.6f, [&](float progress) {
    // In and out at both ends of its way.
    const float shown = std::min(1.0f, 5 * std::min(progress, 1 - progress));
    animationLabel->SetAlpha(shown);
    animationLabel->SetX((promotionAnimation->Size().width - animationLabel->Size().width) / 2 +
                         std::lerp(-100.0f, 100.0f, progress));
    for (size_t i = 0; i < arrows.size(); ++i) {
      arrows[i]->SetAlpha(shown);
      arrows[i]->SetY(y[i] + (isPromotion ? -ArrowWay : ArrowWay) * progress * float(i + 1));
    }
  });
  co_await Play(0.3f, [this](float progress) { promotionAnimation->SetAlpha(1 - progress); });
  promotionAnimation->SetVisible(false);
}

}  // namespace screens
