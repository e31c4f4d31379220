#pragma once

#include "model/user/ClubData.h"
#include "ui/controls/Image.h"

namespace screens {

// A club's crest, below a star when it has ever won the triple crown. Its owner tells it the club.
class TeamEmblem : public ui::Control {
 public:
  static void Describe(base::Description<TeamEmblem>& type);

  // A crest that this game does not know shows as the first.
  void Initialize(const model::ClubData& club);
  void Initialize(const Communication::ClubInfo& club) { Initialize(model::ClubData(club)); }

  void SetColor(ui::UiColor color);  // black makes a silhouette; it stays when the club changes
  void HideStar();

  bool CenterEmblemWhenNoTripleCrowns = false;  // a missing star leaves no room above the crest

 private:
  std::shared_ptr<ui::Image> starImage, emblemImg;
};

}  // namespace screens
