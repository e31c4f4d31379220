/*
 * Brings a game up and takes it down in a fixed order: handlers, its own server, the initializer
 * and the first scene on the way up; scenes, initializer and at last the server on the way down.
 * StartServer also runs between the two, to bring a stopped server back on the same ports. Trouble
 * inside the server is told on the server's thread, so it is handed to the main thread, which
 * opens the alert.
 */
#include "startup/Game.h"

#include <chrono>
#include <thread>

#include "communication/session/Handlers.h"
#include "communication/settings/HomeServers.h"
#include "content/text/QvLocalization.h"
#include "core/Alerts.h"
#include "platform/frame/FrameLoop.h"
#include "platform/scene/Scenes.h"
#include "startup/ApplicationStarter.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

const char* TitleOf(backend::Trouble trouble) {
  return trouble == backend::Trouble::DiskIsFull ? "Trouble_DiskIsFull_title" : "Trouble_Account_title";
}

const char* MessageOf(backend::Trouble trouble) {
  switch (trouble) {
    case backend::Trouble::DiskIsFull: return "Trouble_DiskIsFull";
    case backend::Trouble::OlderAccount: return "Trouble_OlderAccount";
    case backend::Trouble::LostAccount: return "Trouble_LostAccount";
  }
  return "";
}

// On a thread of the server, perhaps before there is anything on the screen.
void TellPlayer(backend::Trouble trouble) {
  platform::Frames().MainThread.Post([trouble] {
    // Without an application the message posts itself again and so waits on the main thread until
    // there is something to show it in. The trouble is captured by value, so it outlives each
    // round.
    if (!ui::Application::CurrentApp()) return TellPlayer(trouble);
    core::PopupManager::OpenOkAlert(content::QvLocalization::Get(TitleOf(trouble)),
                                    content::QvLocalization::Get(MessageOf(trouble)));
  });
}

void TellThatNothingOpens() {
  if (ui::Application::CurrentApp()) core::ToastManager::Show(content::QvLocalization::Get("AddressOpener_Failed"));
}

}  // namespace

Game::Game(platform::FolderPaths folders, std::string addressOpener)
    : services(std::move(folders), std::move(addressOpener)) {
  services.addresses.Failed += &TellThatNothingOpens;
  communication::Handlers::Register();
  StartServer();
  initializer.emplace();
  RegisterScenes();
  platform::Scenes().Load("First");
}

Game::~Game() {
  ShowLastPage();
  platform::Scenes().Clear();
  initializer.reset();  // before the server: sessions say goodbye
}

// Whoever may not play is sent to a page while the game ends, and its server with it. The browser gets the time to ask.
void Game::ShowLastPage() {
  using namespace std::chrono_literals;
  constexpr auto JustNow = 2s, Patience = 5s;
  const auto start = services.addresses.LastStart(), now = std::chrono::steady_clock::now();
  if (!server || services.addresses.Opened().empty() || now - start > JustNow) return;
  // Only a page of the game's own server has to be waited for; any other can still load when that
  // server is gone.
  if (!services.addresses.Opened().back().starts_with(server->web.Address())) return;
  // Patience counts from the start of the page, not from now: a page opened 1.5 s before the end
  // holds the game for about 3.5 s more at most.
  while (!server->web.HasShownPageSince(start) && std::chrono::steady_clock::now() - start < Patience)
    std::this_thread::sleep_for(20ms);
}

void Game::StartServer() {
  server.emplace(backend::LocalServer::Options{.accounts = services.folders.persistentData / "server/accounts",
                                               .content = services.folders.applicationData / "Server",
                                               .worldPort = worldPort.Number(),
                                               .webPort = webPort.Number(),
                                               .onTrouble = &TellPlayer});
  communication::HomeServers& home = communication::HomeServers::I();
  home.worldPort = worldPort.Number();
  home.web = server->web.Address();
}

}  // namespace startup
