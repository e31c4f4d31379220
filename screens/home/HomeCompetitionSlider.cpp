#include "screens/home/HomeCompetitionSlider.h"

#include "model/visuals/VisualSettings.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

void HomeCompetitionSlider::Describe(base::Description<HomeCompetitionSlider>& type) {
  using Self = HomeCompetitionSlider;
  type.Name("HomeCompetitionSlider").Base<Control>();
  ui::SkinParts<&Self::line, &Self::diamond, &Self::trophy>(type);
}

void HomeCompetitionSlider::SetProgress(float progress) {
  dynamic_cast<ui::AlignmentItemSettings&>(*diamond->ItemSettings()).SetLeft(ui::Percents(progress * 100));
}

void HomeCompetitionSlider::SetCompetition(Communication::MatchType type) {
  line->SetColor(model::VisualSettings::GetCompetitionColor(type));
  trophy->SetSource(model::VisualSettings::I().GetCompetitionTrophy(type));
}

}  // namespace screens
