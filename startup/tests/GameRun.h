#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <functional>
#include <utility>

#include "communication/login/LoginModel.h"
#include "model/login/ConnectionController.h"
#include "platform/Console.h"
#include "platform/hosts/HeadlessHost.h"
#include "startup/Game.h"

namespace startup {

// Gives what all games of a process share another value, as long as it lives.
template <class Value>
class Meanwhile {
 public:
  Meanwhile(Value& shared, Value value) : shared(shared), before(std::exchange(shared, value)) {}
  ~Meanwhile() { shared = before; }
  Meanwhile(const Meanwhile&) = delete;
  Meanwhile& operator=(const Meanwhile&) = delete;

 private:
  Value& shared;
  const Value before;
};

// One run of the whole game without a screen, on a device whose folder outlives it. What it reports as wrong is noted.
class GameRun {
 public:
  explicit GameRun(const platform::Path& device)
      : game(platform::FolderPaths::Under(platform::ShippedFolder(), device)) {
    platform::ConsoleWritten() += listener;
    host.SetFrameSeconds(0.002f);  // a game that waits for its server runs in real time
  }
  ~GameRun() {
    platform::Frames().Quit();
    host.Run();
    platform::ConsoleWritten() -= listener;
  }

  void Frames(int count) {
    while (count-- > 0) host.RunFrame();
  }
  // Long ones, as if nothing but time passed.
  void Pass(float seconds) {
    host.SetFrameSeconds(0.25f);
    host.RunFor(seconds);
    host.SetFrameSeconds(0.002f);
  }
  void WaitFor(const std::function<bool()>& condition) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(240);  // a whole match under a sanitizer
    while (!condition()) {
      host.RunFrame();
      ASSERT_LT(std::chrono::steady_clock::now(), end) << "It takes too long";
    }
  }
  void WaitForLogin() {
    bool isOver = false;
    const base::Callback<void()> onLogin = [&isOver] { isOver = true; };
    Controller().OnLoginFinish += onLogin;
    WaitFor([&isOver] { return isOver; });
    Controller().OnLoginFinish -= onLogin;
  }

  static model::ConnectionController& Controller() { return model::ConnectionController::Instance(); }

  std::string errors;
  std::string log;  // all that it says

 private:
  base::Callback<void(platform::ConsoleEntry, const std::string&, const std::string&)> listener =
      [this](platform::ConsoleEntry kind, const std::string& text, const std::string& stackTrace) {
        if (kind >= platform::ConsoleEntry::Error) errors += text + "\n";
        log += text + "\n" + stackTrace + "\n";
      };

 public:
  platform::HeadlessHost host;
  Game game;
};

}  // namespace startup
