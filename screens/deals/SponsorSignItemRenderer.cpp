#include "screens/deals/SponsorSignItemRenderer.h"

#include "content/text/QvLocalization.h"
#include "screens/preview/Sample.h"

namespace screens {
namespace {

std::string Tokens(int32_t amount) { return "<size=70%><sprite=1></size>" + std::to_string(amount); }

}  // namespace

void SponsorSignItemRenderer::Describe(base::Description<SponsorSignItemRenderer>& type) {
  using Self = SponsorSignItemRenderer;
  type.Name("SponsorSignItemRenderer").Base<DataControl>();
  ui::SkinParts<&Self::title, &Self::descriptionLabel, &Self::totalRewardLabel, &Self::earnUpToLabel,
                &Self::rewardsDescriptionGroup, &Self::reward1, &Self::reward1Amount, &Self::reward1Description,
                &Self::reward2, &Self::reward2Amount, &Self::reward2Description, &Self::reward3, &Self::reward3Amount,
                &Self::reward3Description, &Self::logo, &Self::signButton>(type);
}

void SponsorSignItemRenderer::OnStartInIsolationMode() {
  DataControl::OnStartInIsolationMode();
  if (!Data()) SetData(Sample(model::SponsorsModel::Instance().SponsorDeals()));
}

void SponsorSignItemRenderer::OnDataChanged() {
  DataControl::OnDataChanged();
  const auto* deal = ui::FindData<model::SponsorsDealWrapper>(Data());
  if (!deal) return;
  const bool hasBonus = deal->HasLoginBonus();
  const std::string kind = hasBonus ? "extra_dedication" : "stable_income";
  title->SetKey(kind + "_title_and_duration");
  descriptionLabel->SetKey(kind + "_description");
  totalRewardLabel->SetKey(kind + "_total_reward");
  earnUpToLabel->SetKey(hasBonus ? "sponsor_earn_up_to" : "sponsor_earn");
  logo->SetSource(hasBonus ? "UI/Shop/Sponsors/SponsorLogo_01.png" : "UI/Shop/Sponsors/SponsorLogo_02.png");

  reward1Amount->SetText(Tokens(deal->tokensOnSign));
  reward1Description->SetKey("sponsor_reward_on_sign");
  reward2Amount->SetText(Tokens(hasBonus ? deal->tokensToClaimDaily : deal->tokensAutoClaimedDaily));
  reward2Description->SetKey(hasBonus ? "sponsor_reward_everyday_claim" : "sponsor_reward_everyday_no_condition");
  reward3->SetVisibleAndIncludeInLayout(hasBonus);
  reward3Amount->SetText(Tokens(deal->tokensToClaimDaily + deal->consecutiveLoginBonus));
  reward3Description->SetText(
      content::QvLocalization::Get("sponsor_reward_consecutive_bonus", deal->daysInRowForConsecutiveBonus));
}

}  // namespace screens
