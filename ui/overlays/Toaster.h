#pragma once

#include <deque>
#include <mutex>
#include <optional>
#include <string>

#include "base/DateTime.h"
#include "content/text/QvLocalization.h"

namespace ui {

class ControlHolder;

// Shows short texts on a layer of an application, one after another. A click closes the one that shows. Texts that show
// or wait already are dropped. It ends with its layer, which it must not outlive by a frame.
class Toaster {
 public:
  explicit Toaster(ControlHolder& holder);

  void Show(const std::string& text);  // from any thread; an empty text is ignored
  template <class... Values>
  void ShowLocalized(const std::string& key, const Values&... values) {
    Show(content::QvLocalization::Get(key, values...));
  }
  void CloseAll();

 private:
  void OnClicked();
  void OnHolderDestroyed();
  void OnToastClosed();
  void ShowNextMessageIfNeeded();
  void Display(const std::string& text);

  ControlHolder& holder;
  std::mutex lock;                            // guards the two below
  std::deque<std::string> messages;           // that wait
  std::optional<std::string> currentMessage;  // that shows
  base::TimeSpan closingToastTime;
};

}  // namespace ui
