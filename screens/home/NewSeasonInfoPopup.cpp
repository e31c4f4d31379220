/*
 * Puts a popup in the queue and fills it from the weekly buffs model when it starts. Queue passes
 * on only a small data object, whose Show opens the popup later. OnStart then writes the buff's
 * country and value and deals the featured players out to two rows of cards.
 */
#include "screens/home/NewSeasonInfoPopup.h"

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "core/QvLog.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/shop/SeasonDealWrapper.h"
#include "model/squad/RiggedPlayerWrapper.h"
#include "model/visuals/VisualSettings.h"
#include "ui/overlays/PopupController.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

struct NewSeasonInfoPopupData : ui::PopupController::PopupData {
  void Show() override { base::Deref(ui::Application::CurrentApp()).Popups().Open<NewSeasonInfoPopup>(); }
  // Nothing is stored here that could go stale: the popup reads the model when it opens.
  bool IsValid() const override { return true; }
  bool ComesLast() const override { return true; }  // first what the last season has brought
};

}  // namespace

void NewSeasonInfoPopup::Describe(base::Description<NewSeasonInfoPopup>& type) {
  using Self = NewSeasonInfoPopup;
  type.Name("NewSeasonInfoPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::buffDescription, &Self::countryLabel, &Self::flagImage, &Self::playerCard0, &Self::playerCard1,
                &Self::playerCard2, &Self::secondRow, &Self::playerCard3, &Self::playerCard4, &Self::playerCard5>(type);
}

void NewSeasonInfoPopup::Queue() {
  ui::PopupController::Instance().ShowPopup(std::make_shared<NewSeasonInfoPopupData>());
}

void NewSeasonInfoPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  ShowBuff();
  const auto& featured = model::WeeklyBuffsModel::Instance().SeasonFeaturedPlayers();
  // Counts the cards filled so far. With four players, cards 0 to 3 are filled and the last two
  // take no room; players beyond the sixth are not shown. Without featured players every card is
  // hidden.
  size_t shown = 0;
  for (const auto& card : {playerCard0, playerCard1, playerCard2, playerCard3, playerCard4, playerCard5}) {
    const bool hasPlayer = featured && shown < featured->featuredPlayers.size();
    card->SetVisibleAndIncludeInLayout(hasPlayer);
    if (hasPlayer) card->SetData(featured->featuredPlayers[shown++]);
  }
  // Cards fill in order, so the fourth speaks for its whole row: three players hide the row, four
  // show it.
  secondRow->SetVisibleAndIncludeInLayout(playerCard3->VisibleAndIncludeInLayout());
}

void NewSeasonInfoPopup::ShowBuff() {
  const auto& buff = model::WeeklyBuffsModel::Instance().CurrentBuff();
  // This kind is only logged. The texts stay as the skin has them, and OnStart still goes on to
  // the cards.
  if (buff && buff->buffType == Communication::BuffType::BUFF_AGE)
    return core::QvLog::Error("BUFF TYPE IS AGE AND WE DON'T SUPPORT IT FOR NOW");
  if (!buff || buff->nationalities.empty()) return;  // the skin's texts fit all
  // Only the first nationality is shown, even if the buff has several. A value of 7 would look up
  // "country_7".
  const int32_t nationality = buff->nationalities.front();
  const std::string country = content::ToUpper(content::QvLocalization::Get("country_" + std::to_string(nationality)));
  countryLabel->SetText(country);
  buffDescription->SetText(content::QvLocalization::Get("BuffInfoPopup_BuffDescription", country, buff->buffValue));
  flagImage->SetSource(model::VisualSettings::GetBuffFlag(nationality));
}

}  // namespace screens
