/*
 * Turns the words of a step into something that happens to the running game: to its server,
 * network, store, clock, dice, screen or login. Let compares the text with known beginnings and
 * endings and passes the rest to a helper, which parses it and acts. Text that fits nowhere throws
 * a FormatException, so a misspelt step can't pass unnoticed. The server is looked up through the
 * game at each event, because other events stop it and start a new one.
 */
#include "startup/GameStage.h"

#include <charconv>

#include "base/Checked.h"
#include "core/commands/Commands.h"
#include "core/helpers/RandomUtil.h"
#include "core/registry/IoCContainer.h"
#include "model/login/ConnectionController.h"
#include "model/state/UserStateModel.h"
#include "platform/frame/Clock.h"
#include "platform/frame/OutsideWork.h"
#include "platform/input/Screen.h"
#include "screens/shop/HomeOffers.h"
#include "services/store/LocalStore.h"
#include "ui/tree/Application.h"

namespace startup {
namespace {

// What follows the words, if the text begins with them.
std::optional<std::string> After(const std::string& text, const std::string& words) {
  // An empty rest is still a match: only nullopt means that the text begins otherwise.
  return text.starts_with(words) ? std::optional(text.substr(words.size())) : std::nullopt;
}

int64_t ParseNumber(const std::string& text) {
  int64_t number = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // The whole text must be the number. "60" and "-8" pass; "60s", " 60", "+60" and an empty text
  // throw, as does a number too large for 64 bits.
  if (error != std::errc() || end != text.data() + text.size()) throw base::FormatException(text + " is no number");
  return number;
}

platform::FakeClock& Clock() {
  if (platform::FakeClock* const clock = platform::FakeClock::Current()) return *clock;
  throw base::InvalidOperationException("only a game without a window can jump in time");
}

// "3 days"
base::TimeSpan ParseTime(const std::string& text) {
  static constexpr std::pair<std::string_view, int64_t> Units[] = {
      {"day", base::TicksPerDay}, {"hour", base::TicksPerHour}, {"minute", base::TicksPerMinute}};
  // Cuts behind the first space: "3 days pass" gives "days pass", which starts with "day", so the
  // result is 3 * TicksPerDay. Whatever follows the unit is ignored, which lets plurals and the
  // word "pass" through. Without a space the unit is the whole text, and ParseNumber then refuses
  // it.
  const std::string unit = text.substr(std::min(text.find(' ') + 1, text.size()));
  for (const auto& [name, ticks] : Units)
    if (unit.starts_with(name)) return {ParseNumber(text.substr(0, text.find(' '))) * ticks};
  throw base::FormatException("this is no time");
}

void LetScreenBecome(const std::string& size) {
  // "1080 2400" is cut at index 4 into 1080 and 2400. Without a space the cut falls on the last
  // character, which leaves the height empty, so ParseNumber throws its FormatException instead of
  // substr an out_of_range.
  const size_t space = std::min(size.find(' '), size.size() - 1);
  platform::Screen().SetDisplay(
      {.width = int(ParseNumber(size.substr(0, space))), .height = int(ParseNumber(size.substr(space + 1)))});
}

services::LocalStore& Store() {
  // The registry knows the store by its interface, but outcomes and agreement belong to
  // LocalStore, the kind that RegisterOutlets puts there.
  return base::Deref(base::Cast<services::LocalStore>(core::InjectionMapper::ResolveInstance<services::IStore>()));
}

void LetNextPurchase(const std::string& what) {
  using Outcome = services::LocalStore::Outcome;
  static const std::map<std::string, Outcome> outcomes = {
      {"fail", Outcome::Failed}, {"wait", Outcome::Waiting}, {"come back after a restart", Outcome::Unheard}};
  const auto outcome = outcomes.find(what);
  if (outcome == outcomes.end()) throw base::FormatException("purchases can't " + what);
  Store().SetNextOutcome(outcome->second);
}

}  // namespace

bool GameStage::CanOpen() {
  const ui::Application* app = ui::Application::CurrentApp();
  // A refused user gets no login response, so an open popup counts as well; otherwise steps about
  // refusals would wait forever.
  return model::UserStateModel::Instance().LastLoginResponse() || (app && !app->Popups().NothingIsOpened());
}

bool GameStage::IsMomentFor(const std::string& event) {
  // The same two patterns lead to the clock in Let. A new event that moves time has to be added in
  // both places.
  const bool isOfTime = event.ends_with(" pass") || event.starts_with("date jump ");
  return !isOfTime || !platform::OutsideWork::Exists();
}

void GameStage::Let(const std::string& event) {
  using platform::NetworkReachability;
  // The first match wins, so the order counts: the beginnings up to "screen become " are tried
  // before the ending " pass".
  if (const auto what = After(event, "server ")) return LetServer(*what);
  if (const auto json = After(event, "settings ")) return base::Deref(game.Server()).web.SetSettings(*json);
  if (const auto line = After(event, "command ")) return void(core::ExecuteCommand(*line));
  if (const auto what = After(event, "next purchase ")) return LetNextPurchase(*what);
  if (event == "waiting purchases succeed") return Store().Agree();
  if (event == "offers open") return void(screens::HomeOffers::opensNewOffers = true);
  if (const auto career = After(event, "account ")) return LetAccount(*career);
  if (const auto seed = After(event, "dice fall ")) return LetDice(*seed);
  if (const auto size = After(event, "screen become ")) return LetScreenBecome(*size);
  // Time that passes is added to the present UTC time, while a date jump goes through TurnDate;
  // both need the fake clock and throw in a game with a window.
  if (event.ends_with(" pass")) return Clock().SetUtcNow(platform::UtcNow() + ParseTime(event));
  if (const auto time = After(event, "date jump ")) return Clock().TurnDate(ParseTime(*time));
  if (event == "network fail") {
    // Both halves belong together: the device reports that it has no network, and the server
    // really is gone, so open connections end too.
    platform::Device().reachability = NetworkReachability::NotReachable;
    return game.StopServer();
  }
  if (event == "network work") {
    platform::Device().reachability = NetworkReachability::ReachableViaLocalAreaNetwork;
    return game.StartServer();
  }
  if (event == "connection pause") return model::ConnectionController::Instance().ServerDisconnected();
  if (event == "connection go on") return model::ConnectionController::Instance().ServerReconnected();
  throw base::FormatException("this can't happen");
}

void GameStage::LetDice(const std::string& number) {
  const int64_t seed = ParseNumber(number);
  core::RandomUtil::Seed(uint64_t(seed));
  // The game and its server throw dice of their own, so both get the seed; the server takes its
  // lower 32 bits. While the server is stopped, only the game's dice are set.
  if (backend::LocalServer* const server = game.Server()) server->SetDice(uint32_t(seed));
}

void GameStage::LetAccount(const std::string& name) {
  const auto career = base::ParseEnum<Communication::Career>(name);
  if (!career || !base::IsDefined(*career)) throw base::FormatException(name + " is no career");
  // Set before the logout, as the login that follows must already find the new career.
  base::Deref(game.Server()).SetNextCareer(*career);
  model::ConnectionController::Instance().Logout();
  if (ui::Application* app = ui::Application::CurrentApp()) app->Popups().CloseAll();  // who reads why, logs in again
}

void GameStage::LetServer(const std::string& event) {
  if (event == "stop") return game.StopServer();
  if (event == "start") return game.StartServer();
  // Stop and start come before this line because they work without a running server; everything
  // below needs one.
  backend::LocalServer& server = base::Deref(game.Server());
  if (const auto bytes = After(event, "break after "))
    return server.world.faults.Set({.cutAfterSending = ParseNumber(*bytes)});
  // Each call passes a fresh set of faults with one field filled in and the others at their
  // defaults.
  if (event == "lose its next answer")
    return server.world.faults.Set({.nextAnswers = {backend::Faults::Answer::Dropped}});
  if (event == "be slow") return server.world.faults.Set({.delay = std::chrono::seconds(2)});
  if (const auto name = After(event, "answer ")) {
    const auto status = base::ParseEnum<Communication::GWLoginStatus>(*name);
    if (!status || !base::IsDefined(*status)) throw base::FormatException(*name + " is no GWLoginStatus");
    return server.SetAdmission(*status);
  }
  throw base::FormatException("the server can't do this");
}

}  // namespace startup
