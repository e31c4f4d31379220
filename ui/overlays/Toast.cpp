/*
 * Makes toasts and decides how long they stay. A factory and a settings object, each set through
 * an Init, are kept in function-local statics, which are made at first use. Without them, Create
 * falls back to a plain BaseToast and Instance to the default settings.
 */
#include "ui/overlays/Toast.h"

#include "base/Text.h"
#include "core/NeverDestroyed.h"
#include "ui/overlays/Toaster.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

BaseToast::Factory& Creator() {
  static core::NeverDestroyed<BaseToast::Factory> creator;
  return creator.value;
}

std::shared_ptr<const ToasterSettings>& Settings() {
  static core::NeverDestroyed<std::shared_ptr<const ToasterSettings>> settings;
  if (!settings.value) settings.value = std::make_shared<ToasterSettings>();
  return settings.value;
}

}  // namespace

void BaseToast::Describe(base::Description<BaseToast>& type) {
  type.Name("BaseToast").Base<DisplayableControl>();
  // Both accessors are virtual, so for a Toast this property reads and writes its label.
  type.Property<&BaseToast::Text, &BaseToast::SetText>("Text");
}

void BaseToast::Init(Factory creator) { Creator() = std::move(creator); }

std::shared_ptr<BaseToast> BaseToast::Create() {
  // The factory may return null, too; the plain toast then takes its place, so the caller still
  // gets an object.
  auto made = Creator() ? Creator()() : nullptr;
  return made ? made : ui::Create<BaseToast>();
}

void Toast::Describe(base::Description<Toast>& type) {
  type.Name("Toast").Base<BaseToast>();
  PartsBy<&Toast::CreateParts>(type);
}

void Toast::CreateParts() {
  Resize(ScaledPixels(400), ScaledPixels(80));
  SetPaddings(ScaledPixels(5));
  backgroundImage = AddPart<Image>(*this, "BackgroundImage");
  backgroundImage->SetSource("PirrelUi/Images/RoundRect.png");
  message = AddPart<Label>(*this, "Message");
  message->SetTextAlignment(Alignment::MiddleCenter);
  message->Resize(Percents(100), Percents(100));
  message->SetWordWrapping(true);
  message->SetTruncate(false);
  message->SetFontSize(16);
}

void ToasterSettings::Init(std::shared_ptr<const ToasterSettings> instance) { Settings() = std::move(instance); }
const ToasterSettings& ToasterSettings::Instance() { return *Settings(); }

float ToasterSettings::CalculateDurationForMessage(const std::string& message) const {
  // A length of 20 gives 1.6, which is raised to 3 seconds; 50 gives 4, and from 100 on it stays
  // at 8.
  return std::clamp(float(base::Length16(message)) * 0.08f, 3.0f, 8.0f);
}

void ToastManager::Show(const std::string& message) { base::Deref(Application::CurrentApp()).Toaster().Show(message); }

}  // namespace ui
