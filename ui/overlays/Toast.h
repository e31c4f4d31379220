#pragma once

#include "core/Alerts.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/overlays/DisplayableControl.h"

namespace ui {

// Shows a short text for a moment. The Toaster makes, opens and closes it.
class BaseToast : public DisplayableControl {
 public:
  static void Describe(base::Description<BaseToast>& type);

  // The game says which toast it wants; otherwise nothing is drawn.
  using Factory = base::Callback<std::shared_ptr<BaseToast>()>;
  static void Init(Factory creator);
  static std::shared_ptr<BaseToast> Create();

  virtual const std::string& Text() const { return text; }
  virtual void SetText(std::string value) { text = std::move(value); }

 private:
  std::string text;
};

// A text on a rounded background.
class Toast : public BaseToast {
 public:
  static void Describe(base::Description<Toast>& type);

  Image& BackgroundImage() const { return *backgroundImage; }
  Label& Message() const { return *message; }

  const std::string& Text() const override { return message->Text(); }
  void SetText(std::string value) override { message->SetText(std::move(value)); }

 protected:
  void CreateParts();

 private:
  std::shared_ptr<Image> backgroundImage;
  std::shared_ptr<Label> message;
};

// How long toasts stay.
class ToasterSettings {
 public:
  virtual ~ToasterSettings() = default;

  static void Init(std::shared_ptr<const ToasterSettings> instance);  // none: these ones
  static const ToasterSettings& Instance();

  virtual float CalculateDurationForMessage(const std::string& message) const;  // in seconds, by its length
};

// The game's.
class ToasterSettingsQz : public ToasterSettings {
 public:
  float CalculateDurationForMessage(const std::string&) const override { return 3.14f; }
};

// Answers core::ToastManager with the toaster of the current application.
class ToastManager : public core::IToaster {
 public:
  void Show(const std::string& message) override;
};

}  // namespace ui
