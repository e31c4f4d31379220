#include "screens/cups/KnockoutMatchScoreRenderer.h"

namespace screens {

void KnockoutMatchScoreRenderer::Describe(base::Description<KnockoutMatchScoreRenderer>& type) {
  using Self = KnockoutMatchScoreRenderer;
  type.Name("KnockoutMatchScoreRenderer").Base<Control>();
  type.Field<&Self::WinColorBg>("WinColorBg").Field<&Self::WinColorLine>("WinColorLine");
  type.Field<&Self::LoseColorBg>("LoseColorBg").Field<&Self::LoseColorLine>("LoseColorLine");
  type.Field<&Self::DrawColorBg>("DrawColorBg").Field<&Self::DrawColorLine>("DrawColorLine");
  type.Field<&Self::MatchNotPlayerColorBg>("MatchNotPlayerColorBg");
  ui::SkinParts<&Self::matchBg, &Self::matchLine, &Self::matchResult>(type);
}

void KnockoutMatchScoreRenderer::Show(const model::MatchWrapper* match, bool isHome) {
  const auto result = match ? match->result : nullptr;
  matchLine->SetVisible(result != nullptr);
  matchResult->SetVisible(result != nullptr);
  if (!result) return matchBg->SetColor(MatchNotPlayerColorBg);

  const auto [goals, penalties] = isHome ? std::pair(result->goalsHome, result->penaltiesHome)
                                         : std::pair(result->goalsAway, result->penaltiesAway);
  std::string text = std::to_string(goals);
  if (result->penaltiesHome > 0 || result->penaltiesAway > 0)
    text += (isHome ? "<sub>" : "<sup>") + std::to_string(penalties) + (isHome ? "</sub>" : "</sup>");
  matchResult->SetText(text);

  const int32_t lead = result->IsDraw() ? 0 : result->IsHomeWinner() == isHome ? 1 : -1;
  matchBg->SetColor(lead > 0 ? WinColorBg : lead < 0 ? LoseColorBg : DrawColorBg);
  matchLine->SetColor(lead > 0 ? WinColorLine : lead < 0 ? LoseColorLine : DrawColorLine);
}

}  // namespace screens
