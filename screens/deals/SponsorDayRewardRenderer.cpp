#include "screens/deals/SponsorDayRewardRenderer.h"

#include "screens/preview/Sample.h"

namespace screens {

using DayData = SponsorDayRewardRenderer::SponsorDayRewardRendererData;

void SponsorDayRewardRenderer::Describe(base::Description<SponsorDayRewardRenderer>& type) {
  using Self = SponsorDayRewardRenderer;
  type.Name("SponsorDayRewardRenderer").Base<ListItem>();
  ui::SkinParts<&Self::bg, &Self::dayLabel, &Self::amountLabel, &Self::statusLabel>(type);
}

void SponsorDayRewardRenderer::OnStart() {
  ListItem::OnStart();
  Click() += {this, &SponsorDayRewardRenderer::ClaimReward};
}

void SponsorDayRewardRenderer::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  const std::vector<DayData> samples = {{.isClaimed = true, .amount = 10, .dayName = "Day 1"},
                                        {.toClaim = true, .amount = 10, .dayName = "Day 2"},
                                        {.amount = 10, .dayName = "Day 3"},
                                        {.amount = 50, .isBonusDay = true, .dayName = "Day 4"}};
  if (!Data()) SetData(Sample(samples));
}

void SponsorDayRewardRenderer::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto* day = ui::FindData<DayData>(Data());
  if (!day) return;
  bg->SetSource(day->toClaim      ? "UI/Shop/Sponsors/Graphic_Box_Highlight.png"
                : day->isBonusDay ? "UI/Shop/Sponsors/Graphic_Box_Starred.png"
                                  : "UI/Shop/Sponsors/Graphic_Box.png");
  const ui::UiColor color = day->toClaim ? ui::UiColor::Black : ui::UiColor::White;
  for (const auto& label : {dayLabel, amountLabel, statusLabel}) label->SetColor(color);
  amountLabel->SetAlpha(day->isClaimed ? 0.5f : 1);
  amountLabel->SetText("<size=70%><sprite=1></size>" + std::to_string(day->amount));
  dayLabel->SetText(day->dayName);

  const char* status = day->toClaim     ? "sponsorDayRenderer_claim"
                       : day->isClaimed ? "sponsorDayRenderer_claimed"
                       : day->isNext    ? "sponsorDayRenderer_next"
                                        : "";
  statusLabel->SetKey(status);
  if (!*status) statusLabel->SetText("");
}

void SponsorDayRewardRenderer::ClaimReward() {
  const auto* day = ui::FindData<DayData>(Data());
  if (day && day->toClaim) OnRewardClicked(*this);
}

}  // namespace screens
