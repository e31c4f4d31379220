#pragma once

#include <optional>

#include "screens/kit/GameModeButton.h"
#include "screens/kit/PageSlide.h"
#include "screens/kit/SpinnerControl.h"
#include "ui/lists/ListControl.h"

namespace screens {

// Pages side by side, as wide as itself, below a header and above a button for each. Swipes turn them, too. Skins put
// the pages into the content holder of its scroll view:
//
//   <TabHolder Id="#tabHolder"><ScrollView Id="#pages"><Group Id="#ContentHolder"> ...
class TabHolder : public ui::Control {
 public:
  static void Describe(base::Description<TabHolder>& type);

  // The titles as they will be shown. Pictures go in front of them, one for each or none.
  void SetButtonList(const std::vector<std::string>& titles, bool enableJustFirstTab,
                     const std::vector<std::string>& imagePaths = {});
  GameModeButton& TabButton(int index) const {
    return dynamic_cast<GameModeButton&>(*footerButtonsList->GetListItem(index));
  }
  void SetSpinnerActive(bool isLoading);  // in place of the pages

  int SelectedIndex() const { return footerButtonsList->SelectedIndex(); }
  void SetSelectedIndex(int index) { footerButtonsList->SetSelectedIndex(index); }
  void ShowAtOnce(int index);  // without turning the pages before it
  ui::EventProperty SelectionChanged() { return footerButtonsList->SelectionChanged(); }

  ui::UiColor ButtonBackColor;
  int StartingIndex = 0;

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnSizeChanged() override;

 private:
  void OnRelease();
  void OnTabSelected();
  void PlaceArrow();

  std::shared_ptr<ui::ScrollView> pages;
  std::shared_ptr<ui::Image> footerArrow;
  std::shared_ptr<SpinnerControl> spinnerControl;
  std::shared_ptr<ui::ListControl> footerButtonsList;
  std::optional<PageSlide> slide;
};

}  // namespace screens
