#pragma once

#include "ui/overlays/DropDown.h"

namespace screens {

// A small button that opens two languages: the user's own, and English. The choice stays on the device.
class LanguageDropDown : public ui::DropDown {
 public:
  static void Describe(base::Description<LanguageDropDown>& type) { type.Name("LanguageDropDown").Base<DropDown>(); }

 protected:
  void OnConstructed();
};

// What the closed one shows: an icon, whatever the language.
class LanguageTopDropDownItem : public ui::DropDownItem {
 public:
  static void Describe(base::Description<LanguageTopDropDownItem>& type) {
    type.Name("LanguageTopDropDownItem").Base<DropDownItem>();
  }

 protected:
  void OnDataChanged() override;
};

class LanguageDropDownItem : public ui::DropDownItem {
 public:
  static void Describe(base::Description<LanguageDropDownItem>& type) {
    type.Name("LanguageDropDownItem").Base<DropDownItem>();
  }

 protected:
  void OnStartInRuntime() override;

 private:
  void OnClick();
};

}  // namespace screens
