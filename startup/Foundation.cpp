#include "startup/Foundation.h"

#include "core/AppEvents.h"
#include "core/HostraProxy.h"
#include "core/MainThread.h"
#include "core/QvTime.h"
#include "core/SystemCallsProxy.h"
#include "core/registry/IoCContainer.h"
#include "model/languages/LocalizatorClean.h"
#include "platform/input/Screen.h"
#include "screens/RegisterTypes.h"
#include "ui/RegisterTypes.h"
#include "ui/input/MouseAndTouchSettings.h"
#include "ui/motion/Animation.h"
#include "ui/overlays/AlertPopup.h"
#include "ui/overlays/FatalErrorPopup.h"
#include "ui/overlays/Toast.h"
#include "ui/tree/FontSettings.h"
#include "ui/tree/UiSettings.h"
#include "ui/tree/UiSettingsCreator.h"

namespace startup {

Foundation::Foundation(platform::FolderPaths folders) : services(std::move(folders)) {
  core::SimpleTimeProvider::Init();
  core::QvTime::Init(std::make_shared<core::SimpleTimeProvider>());
  core::MainThread::Init();
  core::AppEvents::Init();
  core::HostraProxy::Init();
  core::SystemCallsProxy::Init(std::make_shared<core::HostraCallsProxy>());
  content.emplace();
  core::InjectionMapper::Register<content::ILocalizationStrategy>(
      [] { return std::make_shared<model::LocalizatorClean>(); });

  ui::RegisterTypes();
  screens::RegisterTypes();
  skins.emplace(platform::Resources().LoadBytes(ui::SkinLibrary::FileName));
  const auto& screen = platform::Screen();
  ui::UiSettings::Instance().SetSize({float(screen.Width()), float(screen.Height())});
  ui::UiSettingsCreator::InitDefaultSettings(false);
  ui::UiSettingsCreator::SetErrorPopup(&ui::FatalErrorPopup::Open);
  ui::FontSettings::Init(std::make_shared<ui::FontSettingsWq>());
  ui::MouseAndTouchSettings::Init(std::make_shared<ui::MouseAndTouchSettingsWq>());  // its threshold fits the screen
  ui::QvAnimator::Init();

  core::InjectionMapper::RegisterInstance<core::IPopupManager>(std::make_shared<ui::PopupManager>());
  core::InjectionMapper::RegisterInstance<core::IToaster>(std::make_shared<ui::ToastManager>());
  ui::BaseToast::Init([] { return ui::Create<ui::Toast>(); });
  ui::ToasterSettings::Init(std::make_shared<ui::ToasterSettingsQz>());
}

Foundation::~Foundation() {
  content.reset();
  core::AppEvents::Shutdown();
  core::HostraProxy::Clear();
  core::MainThread::Reset();
  core::QvTime::Init(nullptr);
}

}  // namespace startup
