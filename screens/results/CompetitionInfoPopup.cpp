#include "screens/results/CompetitionInfoPopup.h"

#include <cmath>

namespace screens {
namespace {

constexpr const char* Titles[] = {"cup_rules_title", "league_rules_title", "cl_rules_title"};
constexpr float DotSize = 24;

}  // namespace

void CompetitionInfoPopup::Describe(base::Description<CompetitionInfoPopup>& type) {
  using Self = CompetitionInfoPopup;
  type.Name("CompetitionInfoPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::popupTitleLabel, &Self::slides, &Self::dots>(type);
}

void CompetitionInfoPopup::OnConstructed(CompetitionType competition, bool isFirstTime) {
  TellmarBlurFullscreenPopup::OnConstructed();
  isFirstTimeOpening = isFirstTime;
  popupTitleLabel->SetKey(Titles[int(competition)]);
  for (int32_t i = 0; i < CompetitionInfoListItem::NumberOfSlides(competition); ++i) {
    slides->ContentHolder().AddChild<CompetitionInfoListItem>()->SetData(
        CompetitionInfoListItem::CompetitionInfoListItemData{i, competition});
    const auto dot = dots->AddChild<ui::Image>();
    dot->SetWidth(ui::ScaledPixels(DotSize));
    dot->SetHeight(ui::ScaledPixels(DotSize));
    dot->SetBorderRadius(DotSize / 2);
  }
  SafeSubscribe(slides->Click(), {this, &CompetitionInfoPopup::ShowNextSlide});
  SafeSubscribe(ui::EventProperty{*slides, ui::ScrollEvents::ProgressChanged},
                {this, &CompetitionInfoPopup::OnScrolled});
}

void CompetitionInfoPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  for (const auto& slide : slides->ContentHolder().Children()) slide->SetWidth(Size().width);
  OnScrolled();
}

void CompetitionInfoPopup::ShowNextSlide() {
  if (shownSlide + 1 < dots->ChildCount()) slides->ScrollToChild(shownSlide + 1, ui::ScrollToTargetType::Center);
}

void CompetitionInfoPopup::OnScrolled() {
  const int last = dots->ChildCount() - 1;
  shownSlide = int(std::lround(slides->Progress().x * float(last)));
  for (int i = 0; i <= last; ++i) dots->GetChild(i)->SetAlpha(i == shownSlide ? 1 : 0.35f);
  CloseButton().SetVisible(!isFirstTimeOpening || shownSlide == last);
}

}  // namespace screens
