#pragma once

#include <string>

#include "ui/controls/Label.h"

namespace screens {

// Changes the text of a control so that one can follow: the old one fades away, then the new one comes, in real time.
// The control ticks it in every frame.
class FadingText {
 public:
  FadingText(ui::Control& owner, float seconds) : owner(owner), seconds(seconds) {}

  void Show(std::string value) { text = std::move(value); }  // empty: the control stays transparent
  void Tick(ui::Label& label, float realSeconds);

 private:
  ui::Control& owner;
  const float seconds;
  std::string text;
};

}  // namespace screens
