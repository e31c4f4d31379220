#include "screens/kit/HeroTile.h"

#include "ui/skins/SkinProgram.h"

namespace screens {

void EmptyHeroTile::Describe(base::Description<EmptyHeroTile>& type) {
  type.Name("EmptyHeroTile").Base<ListItem>();
  ui::SkinParts<&EmptyHeroTile::backgroundImage, &EmptyHeroTile::contentHolder>(type);
}

void HeroTile::Describe(base::Description<HeroTile>& type) {
  using Self = HeroTile;
  type.Name("HeroTile").Base<EmptyHeroTile>();
  ui::SkinParts<&Self::heroTileInfo, &Self::aboveTitleLabel, &Self::titleLabel, &Self::subtitleLabel,
                &Self::actionButton>(type);
}

void HeroTile::OnStartInIsolationMode() {
  EmptyHeroTile::OnStartInIsolationMode();
  aboveTitleLabel->SetKey("league_nextMatch");
  titleLabel->SetKey("league_rules_title");
  subtitleLabel->SetKey("leagueRules_text5");
  actionButton->SetKey("info_popup_finish_button");
}

}  // namespace screens
