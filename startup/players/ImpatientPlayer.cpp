#include "startup/players/ImpatientPlayer.h"

#include <cstdio>
#include <deque>

#include "model/login/ConnectionController.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "platform/frame/OutsideWork.h"
#include "platform/render/Camera.h"
#include "screens/app/TellmarApp.h"
#include "screens/home/MainScreen.h"
#include "screens/shop/HomeOffers.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "startup/players/Newcomer.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace startup {
namespace {

using model::TutorialModel;
using model::TutorialType;
using enum model::TutorialType;

constexpr float Delays[] = {0, 0.2f, 0.5f};  // seconds since the page opened
constexpr size_t LongestTrace = 3000;
constexpr const char* HomeTab = "HomeSubScreen";

const ui::Application& App() { return base::Deref(ui::Application::CurrentApp()); }

const screens::TutorialFullScreenPopup* ShownHint() {
  const auto* hint = App().Popups().TopControl<screens::TutorialFullScreenPopup>();
  return hint && !hint->IsWaiting() ? hint : nullptr;
}

}  // namespace

ImpatientPlayer::ImpatientPlayer(Plan wanted)
    : plan(std::move(wanted)),
      random(plan.seed),
      host(plan.display, 0.033f),
      game(platform::FolderPaths::Under(platform::ShippedFolder(), device.path)),
      listener([this](platform::ConsoleEntry kind, const std::string& text, const std::string& stackTrace) {
        if (kind >= platform::ConsoleEntry::Error) Complain(text + "\n" + stackTrace.substr(0, LongestTrace));
      }) {
  screens::TellmarApp::OpensClub = true;
  screens::HomeOffers::opensNewOffers = false;
  platform::ConsoleWritten() += listener;
}

ImpatientPlayer::~ImpatientPlayer() {
  platform::Frames().Quit();
  host.Run();
  platform::ConsoleWritten() -= listener;
}

int ImpatientPlayer::Play() {
  AwaitLogin([] {});
  if (!PlayLessons() || plan.word.empty()) PlayPages();
  std::printf("He was impatient %d times\n", deeds);
  return errors;
}

void ImpatientPlayer::Complain(const std::string& what) {
  const auto picture = std::filesystem::temp_directory_path() /
                       ("impatient-" + std::to_string(plan.seed) + "-" + std::to_string(errors) + ".png");
  std::printf("error: %s\n  after: %s\n  see %s\n", what.c_str(), doing.c_str(), picture.c_str());
  if (++errors < 100) platform::TakePicture().SavePng(picture.string());
}

// --- What he does too early ------------------------------------------------------------------------------------------

std::vector<ImpatientPlayer::Deed> ImpatientPlayer::PossibleDeeds() {
  std::vector<Deed> possible = {{"back", [this] { PressKey(host, platform::KeyCode::Escape); }},
                                {"lost connection", [this] { LoseConnection(); }}};
  std::set<std::string> known;
  for (const Target& target : TargetsOnScreen()) {
    const auto* hint = App().Popups().TopControl<screens::TutorialFullScreenPopup>();
    if (ui::ControlUtil::IsDescendant(target.control, hint) || !known.insert(target.name).second) continue;
    possible.push_back({target.name, [this, point = target.middle] { Tap(host, point); }});
  }
  return possible;
}

void ImpatientPlayer::Do(const std::string& where, float delay, const Deed& deed, const std::function<bool()>& getsOn) {
  doing = where + ", after " + base::ToText(delay) + " s: " + deed.name;
  ++deeds;
  host.RunFor(delay);
  deed.act();
  host.RunFor(1);
  if (!getsOn()) Complain("He doesn't get on");
}

void ImpatientPlayer::LoseConnection() {
  constexpr float UntilItIsGivenUp = 20;
  stage.Let("server stop");
  host.RunFor(UntilItIsGivenUp);
  stage.Let("server start");
}

// --- Lessons ---------------------------------------------------------------------------------------------------------

bool ImpatientPlayer::PlayLessons() {
  bool isAny = false;
  for (const TutorialType lesson : {TrainPlayer, SwapPlayer, TransferCenter, TrophyRoad}) {
    if (base::ToText(lesson).find(plan.word) == std::string::npos) continue;
    TryLesson(lesson);
    isAny = true;
  }
  return isAny;
}

void ImpatientPlayer::TryLesson(TutorialType lesson) {
  for (int step = 0; BeginLesson(lesson, step); ++step) {
    host.RunFor(1);
    const auto possible = PossibleDeeds();
    for (const Deed& deed : possible)
      for (const float delay : Delays)
        if (random() % plan.oneOf == 0 && BeginLesson(lesson, step))
          Do(base::ToText(lesson) + ", step " + std::to_string(step), delay, deed, [&] { return EndsLesson(lesson); });
  }
}

// Up to the moment in which he has done as many steps. False when there are fewer.
bool ImpatientPlayer::BeginLesson(TutorialType lesson, int step) {
  constexpr int Patience = 60;
  LogInAs(Communication::Career::BrandNew);
  auto& lessons = TutorialModel::Instance();
  for (const auto& each : EnumNames(TutorialType()))
    if (each.value < std::min(lesson, FullMatch) || (lesson == TrophyRoad && each.value == FullMatch))
      lessons.Finish(each.value);
  if (lesson == TransferCenter) model::TrophyRoadModel::AddFans(200);
  {
    const platform::OutsideWork realTime;  // until the server knows
    host.RunFor(0.3f);
  }
  LogInAgain();
  Newcomer newcomer(host);
  std::weak_ptr<ui::Control> last;
  for (int done = 0, waited = 0; done < step; ++waited) {
    if (lessons.IsFinished(lesson) || waited > Patience) return false;
    const auto* hint = ShownHint();
    const auto next = hint ? hint->Data().ControlToHighlight.lock() : nullptr;
    if (!next || next == last.lock()) {
      host.RunFor(0.2f);
      continue;
    }
    last = next;
    newcomer.Touch();
    ++done;
  }
  return true;
}

bool ImpatientPlayer::EndsLesson(TutorialType lesson) {
  constexpr int MostActions = 60;
  Newcomer newcomer(host);
  for (int actions = 0; actions < MostActions; ++actions) {
    if (TutorialModel::Instance().IsFinished(lesson)) return true;
    newcomer.Act();
    if (actions % 5 == 4) PressKey(host, platform::KeyCode::Escape);
  }
  return false;
}

// --- Pages -----------------------------------------------------------------------------------------------------------

void ImpatientPlayer::PlayPages() {
  std::deque<Page> pages = {{HomeTab, {}}};
  std::set<std::string> known = {HomeTab};
  while (!pages.empty()) {
    const Page page = pages.front();
    pages.pop_front();
    LogInAs(Communication::Career::FullSeason);
    if (!Visit(page)) continue;
    host.RunFor(1);
    const bool isWanted = page.name.find(plan.word) != std::string::npos;
    for (const Deed& deed : PossibleDeeds()) {
      bool isFirst = true;
      for (const float delay : Delays) {
        if (!isWanted && !isFirst) break;  // it only leads on
        isFirst = false;
        if (random() % plan.oneOf != 0) continue;
        if (!Visit(page)) LogInAs(Communication::Career::FullSeason);
        Do(page.name, isWanted ? delay : 1, deed, [&] {
          const std::string next = ShownPage();
          if (!IsInMatch() && known.insert(next).second) {
            pages.push_back({next, page.way});
            pages.back().way.push_back(deed.name);
          }
          return GetsHome();
        });
      }
    }
  }
}

// Right when it opens.
bool ImpatientPlayer::Visit(const Page& page) {
  if (!GetsHome()) LogInAs(Communication::Career::FullSeason);
  for (size_t i = 0; i < page.way.size(); ++i) {
    if (i > 0) host.RunFor(1);
    const auto targets = TargetsOnScreen();
    const auto found = std::ranges::find_if(
        targets, [&](const Target& target) { return target.name == page.way[i] && IsReached(*target.control); });
    if (found == targets.end()) return false;
    Tap(host, found->middle);
  }
  return true;
}

bool ImpatientPlayer::IsInMatch() const {
  const auto* scene = App().SceneHolder().CurrentSceneRoot();
  return scene && scene->GetType().name == "FullMatchScreen";
}

// By the back key, the navigation, and whatever he has seldom tapped.
bool ImpatientPlayer::GetsHome() {
  constexpr int MostActions = 60, Home = 2;
  for (int action = 0; action < MostActions; ++action) {
    if (IsInMatch()) {
      LogInAs(Communication::Career::FullSeason);
      continue;
    }
    const auto* main = screens::MainScreen::Instance();
    const ui::Control* home = main ? main->Navigation().GetListItem(Home) : nullptr;
    const bool isFree = home && App().Popups().NothingIsOpened() && IsReached(*home);
    if (isFree && ShownPage() == HomeTab) return true;
    if (isFree) {
      Tap(host, MiddleOf(*home));
    } else if (action % 2 == 0) {
      PressKey(host, platform::KeyCode::Escape);
    } else {
      auto targets = TargetsOnScreen();
      std::erase_if(targets, [](const Target& target) { return !IsReached(*target.control); });
      const auto next =
          std::ranges::min_element(targets, {}, [this](const Target& target) { return taps[target.name]; });
      if (next != targets.end()) {
        ++taps[next->name];
        Tap(host, next->middle);
      }
    }
    host.RunFor(0.5f);
  }
  return false;
}

// --- His account -----------------------------------------------------------------------------------------------------

void ImpatientPlayer::LogInAs(Communication::Career career) {
  if (!game.Server()) stage.Let("server start");
  AwaitLogin([&] { stage.Let("account " + base::ToText(career)); });
}

void ImpatientPlayer::LogInAgain() {
  AwaitLogin([] {
    model::ConnectionController::Instance().Logout();
    ui::Application::CurrentApp()->Popups().CloseAll();  // who reads why, logs in again
  });
}

void ImpatientPlayer::AwaitLogin(const std::function<void()>& begin) {
  constexpr int Patience = 6000;  // frames
  bool isIn = false;
  const base::Callback<void()> onLogin = [&isIn] { isIn = true; };
  auto& controller = model::ConnectionController::Instance();
  controller.OnLoginFinish += onLogin;
  begin();
  for (int waited = 0; !isIn && waited < Patience; ++waited) host.RunFrame();
  controller.OnLoginFinish -= onLogin;
  if (!isIn) throw base::Exception("Nobody can log in, after " + doing);
  while (!screens::MainScreen::Instance()) host.RunFrame();
}

}  // namespace startup
