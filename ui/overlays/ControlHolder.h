#pragma once

#include <concepts>

#include "ui/controls/LayoutGroups.h"

namespace ui {

// Something that opens and closes. Closing may take its time; when it is over, it leaves its holder.
class IDisplayable {
 public:
  virtual ~IDisplayable() = default;
  virtual void Show() = 0;
  virtual void Close() = 0;
};

template <class T>
concept Displayable = std::derived_from<T, Control> && std::derived_from<T, IDisplayable>;

// A layer of the application on which controls lie in the order in which they were opened, the last one on top.
//
//   auto popup = app->Popups().Open<BuyPopup>(player);
class ControlHolder : public AlignmentGroup {
 public:
  static void Describe(base::Description<ControlHolder>& type);

  bool NothingIsOpened() const { return !HasChildren(); }
  Control* TopControl() const { return HasChildren() ? GetChild(ChildCount() - 1) : nullptr; }
  template <class T>
  T* TopControl() const {
    return dynamic_cast<T*>(TopControl());
  }
  Control* GetControlAbove(const Control& control) const;
  Control* GetControlUnder(const Control& control) const;

  template <Displayable T>
  std::shared_ptr<T> Open(std::shared_ptr<T> control) {
    AddToTop(control);
    control->Show();
    return control;
  }
  template <Displayable T, class... Args>
  std::shared_ptr<T> Open(Args&&... args) {
    auto control = AddChild<T>(std::forward<Args>(args)...);
    control->Show();
    return control;
  }
  void AddToTop(std::shared_ptr<Control> control) { AddChild(std::move(control)); }  // without showing it

  void CloseTopControl();
  void CloseAll();  // the top one first

  // The topmost one that matches, and before it all that lies above it. Whether there was one.
  bool CloseControlAndAllAbove(const base::Callback<bool(const Control&)>& isControlToClose);
  bool CloseControlAndAllAbove(const Control& control);
  template <class T>
  bool CloseControlAndAllAbove() {  // exactly of that class
    return CloseControlAndAllAbove([](const Control& each) { return &each.GetType() == &base::TypeOf<T>(); });
  }

 protected:
  void OnConstructed(int layer = 0);  // the higher layer lies above
};

class PopupHolder : public ControlHolder {
 public:
  static void Describe(base::Description<PopupHolder>& type) { type.Name("PopupHolder").Base<ControlHolder>(); }
};

}  // namespace ui
