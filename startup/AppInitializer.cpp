#include "startup/AppInitializer.h"

#include "communication/login/LoginModel.h"
#include "communication/session/SessionServerClock.h"
#include "communication/settings/AppSettings.h"
#include "communication/settings/HomeServers.h"
#include "core/AppEvents.h"
#include "core/HostraProxy.h"
#include "core/HostraQvLoggerImpl.h"
#include "core/MainThread.h"
#include "core/QvTime.h"
#include "core/QvTimer.h"
#include "core/SystemCallsProxy.h"
#include "core/commands/DeveloperCommands.h"
#include "core/settings/SettingsKeeper.h"
#include "core/storage/PlayerPrefVariables.h"
#include "match/RegisterTypes.h"
#include "match/flow/KeptMatch.h"
#include "model/RegisterTypes.h"
#include "model/languages/LocalizatorClean.h"
#include "platform/Console.h"
#include "platform/Services.h"
#include "platform/frame/FrameLoop.h"
#include "platform/input/Screen.h"
#include "platform/render/PictureStream.h"
#include "screens/RegisterTypes.h"
#include "screens/app/TellmarApp.h"
#include "screens/kit/ToastBo.h"
#include "screens/popups/NotificationPopup.h"
#include "services/analytics/HttpAnalyticsTracker.h"
#include "services/device/PlatformInfo.h"
#include "services/links/AppsFlyerWrapper.h"
#include "services/links/DeepLinkManager.h"
#include "services/quality/QualityController.h"
#include "services/store/StoreModel.h"
#include "services/support/FreshDesk.h"
#include "startup/GameModels.h"
#include "startup/Outlets.h"
#include "startup/commands/RoomCommands.h"
#include "ui/RegisterTypes.h"
#include "ui/input/MouseAndTouchSettings.h"
#include "ui/motion/Animation.h"
#include "ui/overlays/AlertPopup.h"
#include "ui/overlays/FatalErrorPopup.h"
#include "ui/overlays/PopupController.h"
#include "ui/overlays/Toast.h"
#include "ui/skins/XdImportSettings.h"
#include "ui/tree/FontSettings.h"
#include "ui/tree/LayoutingManager.h"
#include "ui/tree/UiSettingsCreator.h"

namespace startup {
namespace {

using core::InjectionMapper;

std::string WebAddress() {
  std::string address = communication::HomeServers::I().web;
  address.pop_back();  // services put their own slash behind it
  return address;
}

void RecordFatalError(const std::string& message, const std::string& stackTrace, core::LogTag) {
  try {
    platform::CrashReports().Record(message, stackTrace);
  } catch (...) {
    // It was logged already, and a full disk is no reason to fail again.
  }
}

void InitLogger() {
  const auto logger = std::make_shared<core::HostraQvLoggerImpl>();
  logger->LoadDeviceSettings();
  core::QvLog::Initialize(logger);
  core::QvLog::AddFatalErrorHandler(&RecordFatalError);
}

void InitCoreutil() {
  core::SimpleTimeProvider::Init();
  core::QvTime::Init(std::make_shared<core::SimpleTimeProvider>());
  core::MainThread::Init();
  core::AppEvents::Init();
}

// The name of a device may hold anything, and this becomes a part of file names.
std::string DeviceSuffix() {
  constexpr size_t MaxLength = 15;
  std::string model = platform::Device().model.substr(0, MaxLength);
  for (char& character : model)
    if (!std::isalnum(static_cast<unsigned char>(character))) character = '_';
  return model;
}

void StartAnalytics() {
  services::QvAnalytics::StartAnalytics(std::make_shared<services::HttpAnalyticsTracker>(
      services::HttpAnalyticsTracker::Settings{.serverAddress = WebAddress(),
                                               .game = AppInitializer::GAME_NAME,
                                               .env = "production",
                                               .backupFilesPath = platform::Folders().persistentData,
                                               .fileNameSuffix = DeviceSuffix(),
                                               .earlierRun = match::KeptMatch::GameRun()}));
}

// A game that can't keep its events, as on a full disk, is still a game.
void InitAnalytics() {
  try {
    StartAnalytics();
  } catch (...) {
    core::QvLog::FatalError("The analytics can't start", base::Exception::Current(), "Analytics");
  }
}

// The game's classes behind those of the library.
void RegisterGameClasses() {
  InjectionMapper::Register<content::ILocalizationStrategy>([] { return std::make_shared<model::LocalizatorClean>(); });
  InjectionMapper::Register<communication::AppSettings>(
      [] { return std::make_shared<communication::AppSettingsClean>(); });
  InjectionMapper::Register<model::UserStateModel>(
      [] { return std::make_shared<model::UserStateModel>(GameModels()); });
  InjectionMapper::RegisterInstance<core::IPopupManager>(
      std::make_shared<ui::PopupManager>(&screens::NotificationPopup::CreateFor));
  InjectionMapper::RegisterInstance<core::IToaster>(std::make_shared<ui::ToastManager>());
  RegisterOutlets();
}

}  // namespace

AppInitializer::AppInitializer() {
  RunHalf("InitializeNonSceneStuff", {this, &AppInitializer::DoNonSceneInits});
  RunHalf("InitializeSceneStuff", {this, &AppInitializer::DoSceneInits});
}

void AppInitializer::RunHalf(const char* name, const base::Callback<void()>& steps) {
  try {
    steps();
  } catch (...) {
    const auto error = base::Exception::Current();
    const std::string message = std::string("Exception in ") + name + ": ";
    platform::WriteToConsole(platform::ConsoleEntry::Error, message + error.Text());
    core::QvLog::FatalError(message, error);
  }
}

void AppInitializer::DoNonSceneInits() {
  InitLogger();
  InitCoreutil();
  InitAnalytics();
  RegisterGameClasses();
  InitPirrel();
}

void AppInitializer::InitPirrel() {
  ui::RegisterTypes();
  model::RegisterTypes();
  match::RegisterTypes();
  screens::RegisterTypes();
  core::RegisterDeveloperCommands();
  RegisterRoomCommands();
  skins.emplace(platform::Resources().LoadBytes(ui::SkinLibrary::FileName));
  const auto& screen = platform::Screen();
  ui::UiSettings::Instance().SetSize({float(screen.Width()), float(screen.Height())});
  ui::UiSettingsCreator::InitDefaultSettings(!services::PlatformInfo::I().IsProduction());
  ui::UiSettingsCreator::SetErrorPopup(&ui::FatalErrorPopup::Open);
  ui::BaseToast::Init([] { return ui::Create<screens::ToastBo>(); });
  ui::FontSettings::Init(std::make_shared<ui::FontSettingsWq>());
  ui::MouseAndTouchSettings::Init(std::make_shared<ui::MouseAndTouchSettingsWq>());  // its threshold fits the screen
  ui::XdImportSettings::Init(std::make_shared<ui::XdImportSettingsVesk>());
  ui::ToasterSettings::Init(std::make_shared<ui::ToasterSettingsQz>());
  ui::Application::Init([](std::shared_ptr<ui::Infrastructure> infrastructure) {
    return ui::Create<screens::TellmarApp>(std::move(infrastructure));
  });
  ui::PopupController::SetTutorialCheck(&IsTutorialFinished);
  core::SystemCallsProxy::Init(std::make_shared<core::HostraCallsProxy>());
  ui::QvAnimator::Init();
}

void AppInitializer::DoSceneInits() {
  core::HostraProxy::Init();
  services::PerformanceMeter::I().StartMeasurement();
  services::QualityController::I().Init(WebAddress());
  content.emplace();
  platform::Frames().FrameEnded += {this, &AppInitializer::UseSpareTime};
}

// Where somebody waits for frames, screens have their skins before he opens them: one is compiled in each frame.
void AppInitializer::UseSpareTime() {
  const bool isPlayed = platform::PictureStream::Current() && communication::LoginModel::Instance().IsLoggedIn();
  if (isPlayed && skins) skins->CompileNext();
}

AppInitializer::~AppInitializer() {
  platform::Frames().FrameEnded -= {this, &AppInitializer::UseSpareTime};
  services::QvAnalytics::StartAnalytics(nullptr);
  services::StoreModel::I().Clear();
  services::QualityController::I().Reset();
  services::PerformanceMeter::I().DiscardMeasurement();
  services::AppsFlyerWrapper::I().Reset();
  services::DeepLinkManager::I().Reset();
  services::FreshDesk::I().Reset();

  core::Singletons::Clear();
  communication::Session::ClearSessionFactory();
  content.reset();
  core::SettingsKeeper::Reset();
  core::PlayerPrefVariables::Reset();

  ui::Application::Init({});
  ui::BaseToast::Init({});
  ui::UiSettingsCreator::SetErrorPopup({});
  ui::PopupController::SetTutorialCheck({});
  ui::LayoutingManager::Reset();
  ui::EntityObject::TakeDestroyed();
  ui::UiSettings::Init(nullptr);
  ui::QvAnimator::Init();

  core::QvTimer::Init();
  core::AppEvents::Shutdown();
  core::HostraProxy::Clear();
  ClearOutlets();
  InjectionMapper::Clear();
  core::MainThread::Reset();
  core::QvTime::Init(nullptr);
  core::QvLog::Initialize(nullptr);
}

}  // namespace startup
