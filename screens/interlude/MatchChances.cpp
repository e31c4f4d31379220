#include "screens/interlude/MatchChances.h"

#include "content/text/QvLocalization.h"
#include "model/visuals/VisualSettings.h"
#include "screens/kit/Phases.h"
#include "screens/kit/Tween.h"
#include "screens/preview/Sample.h"

namespace screens {

using content::QvLocalization;
using match::ScenarioDifficulty;

void MatchChanceIndicatorListItem::Describe(base::Description<MatchChanceIndicatorListItem>& type) {
  using Self = MatchChanceIndicatorListItem;
  type.Name("MatchChanceIndicatorListItem").Base<ListItem>();
  type.Field<&Self::UserColor>("UserColor").Field<&Self::OpponentColor>("OpponentColor");
  ui::SkinParts<&Self::mainImage>(type);
}

void MatchChanceIndicatorListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  mainImage->SetColor(ui::GetData<bool>(Data()) ? UserColor : OpponentColor);
}

MatchChancesListItem::MatchChancesData::MatchChancesData(ScenarioDifficulty difficulty,
                                                         const match::MatchData& matchData)
    : highlightDifficulty(difficulty) {
  for (const auto& highlight : matchData.highlightData.highlights) {
    if (!highlight->highlightScenario || highlight->highlightScenario->difficulty != difficulty) continue;
    ++(highlight->isHomeAttacking == matchData.isUserHome ? userCount : opponentCount);
  }
}

void MatchChancesListItem::Describe(base::Description<MatchChancesListItem>& type) {
  using Self = MatchChancesListItem;
  type.Name("MatchChancesListItem").Base<ListItem>();
  ui::SkinParts<&Self::leftIndicatorList, &Self::rightIndicatorList, &Self::leftCountLabel, &Self::chanceLabel,
                &Self::rightCountLabel>(type);
}

void MatchChancesListItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  if (Data()) return;
  std::vector<MatchChancesData> samples(3);
  for (int32_t i = 0; i < 3; ++i) {
    samples[size_t(i)].highlightDifficulty = ScenarioDifficulty(i);
    samples[size_t(i)].userCount = 3 - i;
    samples[size_t(i)].opponentCount = i;
  }
  SetData(Sample(samples));
}

void MatchChancesListItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& data = ui::GetData<MatchChancesData>(Data());
  chanceLabel->SetText(QvLocalization::Get("MatchTransitionScreen_" + base::ToText(data.highlightDifficulty)));
  leftCountLabel->SetText(std::to_string(data.userCount));
  rightCountLabel->SetText(std::to_string(data.opponentCount));
  leftIndicatorList->SetDataProvider(ui::MakeDataList(std::vector<bool>(size_t(data.userCount), true)));
  rightIndicatorList->SetDataProvider(ui::MakeDataList(std::vector<bool>(size_t(data.opponentCount), false)));
}

base::Routine MatchChancesListItem::Show() {
  constexpr float RowSeconds = 0.2f, DotSeconds = 0.2f;
  constexpr float SecondsToReadRow = 0.3f, SecondsBetweenDots = 0.08f, SecondsToEnd = 0.2f;
  const int left = leftIndicatorList->ItemCount(), right = rightIndicatorList->ItemCount();
  const auto forEachOf = [&](int i, const auto& change) {  // from the middle outwards
    if (i < left) change(*leftIndicatorList->GetListItem(left - 1 - i));
    if (i < right) change(*rightIndicatorList->GetListItem(i));
  };
  for (int i = 0; i < std::max(left, right); ++i) forEachOf(i, [](ui::Control& dot) { dot.SetAlpha(0); });
  co_await RealPhase(RowSeconds, [&](float way) {
    SetAlpha(SmoothStep(way));
    SetUniformScale(SmoothStep(way));
  });
  co_await platform::RealSeconds(SecondsToReadRow);
  const auto& pop = model::VisualSettings::I().elasticPopOutCurve;
  for (int i = 0; i < std::max(left, right); ++i) {
    co_await RealPhase(DotSeconds, [&](float way) {
      forEachOf(i, [&](ui::Control& dot) {
        dot.SetAlpha(SmoothStep(way));
        dot.SetUniformScale(pop.Evaluate(way));
      });
    });
    co_await platform::RealSeconds(SecondsBetweenDots);
  }
  co_await platform::RealSeconds(SecondsToEnd);
}

}  // namespace screens
