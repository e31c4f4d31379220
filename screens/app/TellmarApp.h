#pragma once

#include "services/analytics/QvAnalytics.h"
#include "ui/tree/Application.h"

namespace screens {

class QuestsToastController;

// The game's own application. It begins with the login screen, goes on when the user is logged in, and comes back to it
// when he is logged out. It also tells the analytics where the user is.
class TellmarApp : public ui::Application {
 public:
  static void Describe(base::Description<TellmarApp>& type);

  // Whether the user's club opens after the login, and not the developers' start menu.
  inline static bool OpensClub = false;

  static TellmarApp* Instance();  // the last one made, as long as it lives

  // For what covers everything else, such as the spinner.
  ui::ControlHolder& TopLayerHolder() const { return *topLayerHolder; }
  screens::QuestsToastController& QuestsToastController() const { return *questsToastController; }

  void OpenFirstScreen();

 protected:
  void OnConstructed(std::shared_ptr<ui::Infrastructure> infrastructure);
  void BeforeCreateHierarchy() override;
  void OnStartInRuntime() override;
  void OnDestroy() override;

 private:
  void OpenScreenAfterLogin();
  static bool BeginsWithMatch();
  void StartFirstMatch();
  void OnMatchStartFailed();
  void OpenRootScreen();
  void OnLogout(const std::string& logoutMessage);

  void AddCommonEventParams(services::AnalyticsEvent& event);
  void OnSceneChanging(ui::EventArgument& argument);
  void OnSceneChanged(ui::EventArgument& argument);
  void OnFrameEnded();
  void OnEnterBackground();

  std::shared_ptr<ui::ControlHolder> topLayerHolder;
  std::shared_ptr<screens::QuestsToastController> questsToastController;
  int32_t logouts = 0;
  std::string loadingScene;  // until the end of the frame in which it is built
};

}  // namespace screens
