#include "screens/cups/FirstRules.h"

#include "model/competitions/LeagueWrappers.h"
#include "platform/Services.h"
#include "platform/storage/PreferenceStore.h"
#include "ui/tree/Application.h"

namespace screens {

void ShowRulesOnce(CompetitionType competition) {
  const std::string seen =
      (competition == CompetitionType::Cup ? "CupRules" : "CLRules") + std::to_string(model::MyUserId());
  if (platform::Preferences().Has(seen)) return;
  platform::Preferences().SetInt(seen, 1);
  platform::Preferences().Save();
  base::Deref(ui::Application::CurrentApp()).Popups().Open<CompetitionInfoPopup>(competition, true);
}

}  // namespace screens
