#pragma once

#include <optional>

#include "base/DateTime.h"
#include "screens/kit/EndWatch.h"
#include "screens/kit/TabHolder.h"
#include "screens/popups/FullscreenPopup.h"
#include "ui/overlays/PopupController.h"

namespace screens {

// The base of a competition's popup: pages with tabs, below the competition's header. It covers the main screen's
// navigation. It asks for the competition whenever it opens, when one of its rounds is over and when names have
// changed:
//
//   void CupModePopup::OnStart() {
//     GameModePopup::OnStart();
//     Watch<CupModel>([] { CupModel::Instance().GetCup(); });
//   }
class GameModePopup : public FullscreenPopup, public ui::IGameModePopup {
 public:
  static void Describe(base::Description<GameModePopup>& type);

  TabHolder& Tabs() const { return *tabHolder; }

 protected:
  struct Ends {
    base::DateTime season;
    std::optional<base::DateTime> round;  // none where nobody waits for it
  };

  void OnStartInRuntime() override;
  void OnDestroy() override;

  template <class Model>
  void Watch(base::Callback<void()> ask) {
    isLoading = [] { return Model::Instance().IsLoading(); };
    SafeSubscribe(Model::Instance().ModelUpdated, {this, &GameModePopup::OnCompetitionUpdated});
    SafeSubscribe(Model::Instance().OnRoundFinished, ask);
    StartWatching(std::move(ask));
  }

  virtual void RefreshHeader() = 0;
  virtual bool IsInShort() const = 0;  // only what the home screen shows is known: no answer came
  virtual void RefreshPages() = 0;     // all is known, if there is a competition
  virtual std::optional<Ends> GetEnds() const = 0;
  virtual ui::Label& TimerLabel() const = 0;  // tells when the season ends

 private:
  void StartWatching(base::Callback<void()> ask);
  void OnCompetitionUpdated();
  void AskAgainSoon();
  void RefreshTimeLeft();

  base::Callback<void()> ask;
  base::Callback<bool()> isLoading;
  EndWatch endWatch;
  bool isAskingAgain = false;
  std::shared_ptr<TabHolder> tabHolder;
};

}  // namespace screens
