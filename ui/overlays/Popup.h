#pragma once

#include "ui/controls/Button.h"
#include "ui/overlays/DisplayableControl.h"

namespace ui {

// Lies under a popup, over the whole screen, and keeps clicks away from what is behind. Its picture dims that.
class BackgroundDisabler : public Control {
 public:
  static void Describe(base::Description<BackgroundDisabler>& type);

  ui::Image& Image() const { return *image; }

 protected:
  void CreateParts();
  void OnConstructed();

 private:
  std::shared_ptr<ui::Image> image;
};

// What all popups have: nothing behind them can be touched, a click beside them closes them, and the keyboard's focus
// stays inside.
class PopupBase : public DisplayableControl {
 public:
  static void Describe(base::Description<PopupBase>& type);

  ui::BackgroundDisabler& BackgroundDisabler() const { return *backgroundDisabler; }

  bool CloseOnDisablerClick = true;
  bool TakeKeyboardFocus = true;   // as it is when the popup starts
  std::weak_ptr<Control> Invoker;  // who opened it, for whoever wants to know

  bool IsModal() const { return backgroundDisabler->Visible(); }
  void SetIsModal(bool value) { backgroundDisabler->SetVisible(value); }

 protected:
  void CreateParts();
  void OnStart() override;

 private:
  void OnDisablerReleased(EventArgument& argument);

  std::shared_ptr<ui::BackgroundDisabler> backgroundDisabler;
};

// A popup with a header that has a title and a cross, and below it the content and a footer. Escape closes it, too.
//
//   class BuyPopup : public Popup { ... };
//   app->Popups().Open<BuyPopup>();
class Popup : public PopupBase {
 public:
  static void Describe(base::Description<Popup>& type);

  Image& ContentBackground() const { return *contentBackground; }
  HorizontalGroup& Header() const { return *header; }
  Image& TitleBackground() const { return *titleBackground; }
  Label& TitleLabel() const { return *titleLabel; }
  Button& CloseButton() const { return *closeButton; }
  Group& Content() const { return *content; }
  Group& Footer() const { return *footer; }

  const std::string& Title() const { return titleLabel->Text(); }
  void SetTitle(std::string value) { titleLabel->SetText(std::move(value)); }
  const std::string& TitleKey() const { return titleLabel->Key(); }
  void SetTitleKey(std::string value) { titleLabel->SetKey(std::move(value)); }
  bool ShowHeader() const { return header->VisibleAndIncludeInLayout(); }
  void SetShowHeader(bool value) { header->SetVisibleAndIncludeInLayout(value); }
  bool ShowFooter() const { return footer->VisibleAndIncludeInLayout(); }
  void SetShowFooter(bool value) { footer->SetVisibleAndIncludeInLayout(value); }

 protected:
  void CreateParts();
  void OnConstructed();
  void OnStart() override;
  void OnSizeChanged() override;

 private:
  void CreateHeader();
  void OnKeyDown(EventArgument& argument);

  std::shared_ptr<Image> contentBackground, titleBackground;
  std::shared_ptr<HorizontalGroup> header;
  std::shared_ptr<Label> titleLabel;
  std::shared_ptr<Button> closeButton;
  std::shared_ptr<Group> content, footer;
};

}  // namespace ui
