/*
 * Offers the user ways to go on when another squad, or a rested one, could play better. Refresh
 * fills in three ratings and the price of resting, and runs again whenever the squad model
 * changes. Continuing, using the best squad and a successful rest all end in Play, which closes
 * the popup and calls the callback it was opened with; managing the squad leaves without that
 * call.
 */
#include "screens/squad/BetterSquadAvailablePopup.h"

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "model/texts/Emojis.h"
#include "screens/home/MainScreen.h"
#include "screens/squad/NotEnoughConditionBoostersPopup.h"
#include "screens/squad/SquadRest.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using model::SquadModel;

constexpr int32_t ActionEvent = 7009;

// Pads to two digits: 7 becomes "07", 85 stays as it is.
void ShowRating(ui::Label& label, int32_t ovr) { label.SetText((ovr < 10 ? "0" : "") + std::to_string(ovr)); }

// Boosters, and below them the tokens for those that the user hasn't got.
std::string PriceOf(const SquadRest& rest) {
  using Communication::CurrencyType;
  std::string price;
  if (rest.boosters > 0) price = model::Emojis::WithAmount(CurrencyType::StaminaBooster, rest.boosters);
  // The line break comes only between two prices: 3 boosters and 20 tokens take two lines, 20
  // tokens alone take one.
  if (rest.tokens > 0)
    price += (price.empty() ? "" : "\n") + model::Emojis::WithAmount(CurrencyType::Hard, rest.tokens);
  return price;
}

}  // namespace

void BetterSquadAvailablePopup::Describe(base::Description<BetterSquadAvailablePopup>& type) {
  using Self = BetterSquadAvailablePopup;
  type.Name("BetterSquadAvailablePopup").Base<DrawerPopup>();
  ui::SkinParts<&Self::manageSquadButton, &Self::continuelButton, &Self::currentOVRLabel, &Self::useBestAvailableButton,
                &Self::bestAvailableOVRLabel, &Self::restCurrentSquadGroup, &Self::restCurrentSquadButton,
                &Self::restCurrentSquadPriceLabel, &Self::restCurrentSquadOVRLabel>(type);
}

void BetterSquadAvailablePopup::OnConstructed(base::Callback<void()> play) {
  DrawerPopup::OnConstructed();
  onPlay = std::move(play);
  SafeSubscribe(continuelButton->Click(), {this, &BetterSquadAvailablePopup::OnContinueButtonClick});
  SafeSubscribe(useBestAvailableButton->Click(), {this, &BetterSquadAvailablePopup::OnUseBestAvailableClick});
  SafeSubscribe(manageSquadButton->Click(), {this, &BetterSquadAvailablePopup::OnManageSquadClick});
  SafeSubscribe(restCurrentSquadButton->Click(), {this, &BetterSquadAvailablePopup::OnRestCurrentSquadClick});
  // Subscribed before the first Refresh, so no change is missed between the two.
  SafeSubscribe(SquadModel::Instance().ModelUpdated, {this, &BetterSquadAvailablePopup::Refresh});
  Refresh();
}

void BetterSquadAvailablePopup::OnStartInRuntime() {
  DrawerPopup::OnStartInRuntime();
  // Sent with -1 for both ratings, unlike the events from Track, which carry the real ones.
  services::QvAnalytics::Track(services::AnalyticsEvent(ActionEvent)
                                   .Add("action", "open")
                                   .Add("button", "null")
                                   .Add("current_squad_ovr", -1)
                                   .Add("best_available_squad_ovr", -1));
}

void BetterSquadAvailablePopup::Refresh() {
  const auto& squad = SquadModel::Instance();
  const int32_t best = squad.BestAvailableTeamOVRFloored();
  const int32_t rested = squad.OverallQualityOnPitchWithoutStaminaImpactFloored();
  ShowRating(*currentOVRLabel, squad.OverallQualityOnPitchFloored());
  ShowRating(*bestAvailableOVRLabel, best);
  ShowRating(*restCurrentSquadOVRLabel, rested);
  restCurrentSquadPriceLabel->SetText(
      squad.IsFreeResting() ? content::QvLocalization::Get("SquadNotReadyPopup_FreeLabel") : PriceOf(SquadRest::Now()));
  // Resting is offered only if it beats the best available squad: with 80 against 83 rested it
  // shows, with 80 against 80 it doesn't.
  restCurrentSquadGroup->SetVisibleAndIncludeInLayout(best < rested);
}

void BetterSquadAvailablePopup::Track(const char* action, const char* button) const {
  const auto& squad = SquadModel::Instance();
  services::QvAnalytics::Track(services::AnalyticsEvent(ActionEvent)
                                   .Add("action", action)
                                   .Add("button", button)
                                   .Add("current_squad_ovr", squad.OverallQualityOnPitchFloored())
                                   .Add("best_available_squad_ovr", squad.BestAvailableTeamOVRFloored()));
}

void BetterSquadAvailablePopup::Play() {
  Close();
  if (onPlay) onPlay();
}

void BetterSquadAvailablePopup::OnContinueButtonClick() {
  Track("click", "continue");
  Play();
}

void BetterSquadAvailablePopup::OnUseBestAvailableClick() {
  // Tracked before the squad is changed, so the event holds the ratings that the user was choosing
  // between.
  Track("click", "best_available");
  SquadModel::Instance().PutBestAvailableSquadOnPitch();
  Play();
}

void BetterSquadAvailablePopup::OnManageSquadClick() {
  Track("click", "manage_squad");
  // Closes every popup, not just this one, as the squad screen opens in the main screen beneath
  // them.
  App()->Popups().CloseAll();
  MainScreen::Instance()->OpenSubScreen("SquadSubScreen", {});
}

void BetterSquadAvailablePopup::OnRestCurrentSquadClick() {
  // Worked out again at the tap, as the need for boosters may have changed since the label was
  // filled.
  const auto price = SquadRest::Now();
  if (!price.IsEnough()) {
    // This popup stays open; the next one gets the same callback, so it can lead on to the match
    // itself.
    App()->Popups().Open<NotEnoughConditionBoostersPopup>(onPlay);
    return;
  }
  const base::Callback<void(bool)> onRested(this, &BetterSquadAvailablePopup::OnSquadRested);
  // When Buy returns true the button is disabled, which keeps a second tap from paying again;
  // OnSquadRested enables it. WhileAlive ties the answer to this popup's lifetime, as it may be
  // closed before the answer comes.
  restCurrentSquadButton->SetEnabled(!price.Buy(base::WhileAlive<bool>(weak_from_this(), onRested)));
}

// After a failure the popup stays open with its button enabled, so the user can try again or
// choose another way.
void BetterSquadAvailablePopup::OnSquadRested(bool success) {
  restCurrentSquadButton->SetEnabled(true);
  if (success) Play();
}

}  // namespace screens
