/*
 * Shows a club's crest and decides whether the star above it is visible and whether it takes up
 * room.
 */
#include "screens/teams/TeamEmblem.h"

#include "model/visuals/ClubEmblems.h"

namespace screens {

void TeamEmblem::Describe(base::Description<TeamEmblem>& type) {
  using Self = TeamEmblem;
  type.Name("TeamEmblem").Base<Control>();
  type.Field<&Self::CenterEmblemWhenNoTripleCrowns>("CenterEmblemWhenNoTripleCrowns");
  ui::SkinParts<&Self::starImage, &Self::emblemImg>(type);
}

void TeamEmblem::Initialize(const model::ClubData& club) {
  const bool hasStar = club.HasAnyTripleCrown();
  starImage->SetVisible(hasStar);
  emblemImg->SetSource(model::PictureOfEmblem(club.emblemId));
  // A hidden star keeps its room unless the flag is set, so crests with and without one line up by
  // default.
  starImage->SetIncludeInLayout(hasStar || !CenterEmblemWhenNoTripleCrowns);
  // Needed after the star's part in the layout has changed.
  RepositionChildren();
}

void TeamEmblem::SetColor(ui::UiColor color) {
  starImage->SetColor(color);
  emblemImg->SetColor(color);
}

// Takes away the star's room whatever the flag says, but only until the next Initialize, which
// sets both again.
void TeamEmblem::HideStar() { starImage->SetVisibleAndIncludeInLayout(false); }

}  // namespace screens
