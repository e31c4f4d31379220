#include "screens/home/HomeStadiumSmallControl.h"

#include "match/flow/MatchStarter.h"
#include "model/popups/PopupFor.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "model/visuals/VisualSettings.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

bool HasHadFirstMatches() {
  const auto& tutorials = model::TutorialModel::Instance();
  return tutorials.IsFinished(model::TutorialType::FirstTutorialMatch) &&
         tutorials.IsFinished(model::TutorialType::SecondTutorialMatch);
}

}  // namespace

void HomeStadiumSmallControl::Describe(base::Description<HomeStadiumSmallControl>& type) {
  using Self = HomeStadiumSmallControl;
  type.Name("HomeStadiumSmallControl").Base<Control>();
  ui::SkinParts<&Self::arenaImage, &Self::arenaName, &Self::playButton>(type);
}

void HomeStadiumSmallControl::OnStartInRuntime() {
  Control::OnStartInRuntime();
  const bool canPlay = model::HasPopupFor<match::MatchVersusData>();
  SetClickable(canPlay);
  playButton->SetVisibleAndIncludeInLayout(canPlay);
  SafeSubscribe(Click(), [this] { PlayClicked.Dispatch(); });
}

void HomeStadiumSmallControl::SetStadium(int32_t stadiumLevel) {
  if (!HasHadFirstMatches()) {
    arenaImage->SetSource("UI/HomeScreen/Practice_Ground.png");
    return arenaName->SetKey("StadiumName_Practice");
  }
  arenaImage->SetSource(model::VisualSettings::I().GetTrophyRoadStadiumSprites(stadiumLevel));
  arenaName->SetKey(model::UserModel::Instance().IsNextStadiumMatchRigged()
                        ? "StadiumName_Friendly"
                        : "StadiumName_Level" + std::to_string(stadiumLevel - 1));
}

}  // namespace screens
