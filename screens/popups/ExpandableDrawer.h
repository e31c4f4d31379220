#pragma once

#include "screens/popups/EmptyDrawer.h"
#include "ui/controls/Label.h"

namespace ui {
class IScrollControl;
}

namespace screens {

// A drawer whose header grows with it. Once it is expanded, what it holds can be scrolled; pulling that down from its
// beginning collapses the drawer.
class ExpandableDrawer : public EmptyDrawer {
 public:
  static void Describe(base::Description<ExpandableDrawer>& type);

  ui::Label& TitleLabel() const { return *titleLabel; }

 protected:
  void OnConstructed();
  void OnStart() override;
  void OnProgressChanged(float progress) override;

 private:
  ui::DragNegotiator* ChildDragNegotiator() const;  // or none
  void OnScrolled();

  std::shared_ptr<ui::Label> titleLabel;
  ui::IScrollControl* scrollableContent = nullptr;
};

}  // namespace screens
