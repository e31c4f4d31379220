/*
 * Drives the whole game in a headless host and looks for taps that come too early to be handled
 * well. Lessons are begun anew for each deed on a brand new account; pages are found one from
 * another through a queue and reached again by the names of what was tapped. Both hand their deeds
 * to Do, which waits, acts, lets the caller check that he gets on, and then compares the account
 * before and after a new login. Errors in the log and failed checks meet in Complain. Random
 * choices come from one seeded generator, so their order matters for repeating a run.
 */
#include "startup/players/ImpatientPlayer.h"

#include <cstdio>

#include "base/Checked.h"
#include "communication/login/LoginModel.h"
#include "match/flow/MatchModel.h"
#include "match/highlight/HighlightContextBase.h"
#include "model/login/ConnectionController.h"
#include "model/trophyroad/TrophyRoadModel.h"
#include "platform/frame/OutsideWork.h"
#include "platform/render/Camera.h"
#include "screens/app/TellmarApp.h"
#include "screens/home/MainScreen.h"
#include "screens/shop/HomeOffers.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "startup/AccountSummary.h"
#include "startup/players/Newcomer.h"
#include "ui/controls/Button.h"
#include "ui/lists/ListItem.h"
#include "ui/overlays/PopupController.h"
#include "ui/tree/Application.h"
#include "ui/tree/ControlUtil.h"

namespace startup {
namespace {

using model::TutorialModel;
using model::TutorialType;
using enum model::TutorialType;

constexpr float Delays[] = {0, 0.2f, 0.5f};  // seconds since the page opened
constexpr float UntilItIsGivenUp = 20;       // the connection
constexpr size_t LongestTrace = 3000;
constexpr const char* HomeTab = "HomeSubScreen";

const ui::Application& App() { return base::Deref(ui::Application::CurrentApp()); }

// A hint that still waits counts as not shown. PossibleTaps looks at the popup itself instead,
// since it wants the taps before the hint comes.
const screens::TutorialFullScreenPopup* ShownHint() {
  const auto* hint = App().Popups().TopControl<screens::TutorialFullScreenPopup>();
  return hint && !hint->IsWaiting() ? hint : nullptr;
}

bool IsMatch(TutorialType lesson) {
  return lesson == FirstTutorialMatch || lesson == SecondTutorialMatch || lesson == FullMatch;
}

}  // namespace

// Members are initialized in the order of their declaration. The later ones read plan, since
// wanted has been moved from by then, and device comes before game because the game's folders lie
// under its path.
ImpatientPlayer::ImpatientPlayer(Plan wanted)
    : plan(std::move(wanted)),
      random(plan.seed),
      host(plan.display, 0.033f),
      game(platform::FolderPaths::Under(platform::ShippedFolder(), device.path)),
      listener([this](platform::ConsoleEntry kind, const std::string& text, const std::string& stackTrace) {
        if (kind >= platform::ConsoleEntry::Error) Complain(text + "\n" + stackTrace.substr(0, LongestTrace));
      }) {
  // Both switches are static, so they hold for the whole process and not just for this player.
  screens::TellmarApp::OpensClub = true;
  screens::HomeOffers::opensNewOffers = false;
  platform::ConsoleWritten() += listener;
}

// Run returns because quitting was asked for before. The listener goes last, so errors written
// while the game shuts down are still printed.
ImpatientPlayer::~ImpatientPlayer() {
  platform::Frames().Quit();
  host.Run();
  platform::ConsoleWritten() -= listener;
}

// An empty word fits every lesson and every page, so both are played. A word that fits some lesson
// leaves out the pages, and one that fits no lesson goes straight to them.
int ImpatientPlayer::Play() {
  AwaitLogin([] {});
  if (!PlayLessons() || plan.word.empty()) PlayPages();
  std::printf("He was impatient %d times\n", deeds);
  return errors;
}

void ImpatientPlayer::Complain(const std::string& what) {
  // The number in the name is the count before this error: with seed 7 the first picture is
  // impatient-7-0.png. Pictures are saved for the first 99 errors, 0 to 98; after that errors are
  // only counted and printed.
  const auto picture = std::filesystem::temp_directory_path() /
                       ("impatient-" + std::to_string(plan.seed) + "-" + std::to_string(errors) + ".png");
  std::printf("error: %s\n  after: %s\n  see %s\n", what.c_str(), doing.c_str(), picture.c_str());
  if (++errors < 100) platform::TakePicture().SavePng(picture.string());
}

// --- What he does too early ------------------------------------------------------------------------------------------

// Each kind of row some times. Texts and pictures take no taps, or those of what they lie on. What a lesson covers
// counts: he taps before it comes.
std::vector<ImpatientPlayer::Deed> ImpatientPlayer::PossibleTaps() {
  constexpr int SimilarRows = 5;
  std::vector<Deed> possible;
  std::set<std::string> names;
  std::set<const ui::Control*> reached;
  // Taken even while it waits. With a hint on top nothing beneath can be reached, so the check for
  // reach is left out and only the hint's own controls are skipped.
  const auto* hint = App().Popups().TopControl<screens::TutorialFullScreenPopup>();
  for (const Target& target : TargetsOnScreen()) {
    const std::string& type = target.control->GetType().name;
    const auto* row = dynamic_cast<const ui::ListItem*>(target.control);
    // Rows 0 to 4 stay, and row 5 and those after it are taken to behave like them.
    if (type == "Label" || type == "Image" || (row && row->Index() >= SimilarRows)) continue;
    if (ui::ControlUtil::IsDescendant(target.control, hint)) continue;
    // Several targets may have their middles on the same control. They would all be the same tap,
    // so only the first one counts.
    if (!hint && (!IsReached(*target.control) || !reached.insert(ControlAt(target.middle)).second)) continue;
    // The point is copied and the control isn't kept: the deed taps where the control was, even if
    // it has gone by then.
    if (names.insert(target.name).second)
      possible.push_back({target.name, [this, point = target.middle] { Tap(host, point); }});
  }
  return possible;
}

void ImpatientPlayer::Do(const std::string& where, float delay, const Deed& deed, const std::function<bool()>& getsOn) {
  // Set before anything runs, because Complain prints it for errors that the log reports in the
  // middle of the deed.
  doing = where + ", after " + base::ToText(delay) + " s: " + deed.name;
  ++deeds;
  host.RunFor(delay);
  if (plan.hasBadConnection) DisturbConnection();
  if (plan.hasSlowServer) stage.Let("server be slow");
  // Gathered before the deed, so the second thumb hits a place of the old page although a new one
  // may be opening.
  const auto others = plan.hasTwoThumbs ? PossibleTaps() : std::vector<Deed>();
  deed.act();
  if (!others.empty()) {  // as often the same once more
    const Deed& other = random() % 2 ? others[random() % others.size()] : deed;
    doing += ", then " + other.name;
    other.act();
  }
  host.RunFor(1);
  // Repaired before getsOn is asked, so that a failure there means the game is stuck and not that
  // the connection is still broken.
  if (plan.hasBadConnection) RepairConnection();
  if (!getsOn()) return Complain("He doesn't get on");
  AskServer();
}

void ImpatientPlayer::AskServer() {
  if (!communication::LoginModel::Instance().IsLoggedIn()) return;
  {
    const platform::OutsideWork realTime;  // lineups are saved, and the server tells what time has changed, each second
    host.RunFor(plan.hasSlowServer ? 3.5f : 1.5f);
  }
  // The first summary is what the game believes, the second what it has after logging in again.
  // The day is read on both sides too, so that CompareAccounts learns whether midnight fell
  // between them.
  const std::string account = SummarizeAccount();
  const base::DateTime day = platform::UtcNow().Date();
  LogInAgain();
  const std::string difference = CompareAccounts(account, SummarizeAccount(), day == platform::UtcNow().Date());
  if (!difference.empty()) Complain("The server tells something else\n" + difference);
}

void ImpatientPlayer::DisturbConnection() {
  // An even draw breaks the connection after some number from 0 to 2999, an odd one loses a single
  // answer.
  const bool breaks = random() % 2 == 0;
  stage.Let(breaks ? "server break after " + std::to_string(random() % 3000) : "server lose its next answer");
}

void ImpatientPlayer::RepairConnection() {
  // The wait comes before the faults are cleared, so that the game lives through the bad
  // connection for the whole time.
  host.RunFor(UntilItIsGivenUp);
  base::Deref(game.Server()).world.faults.Set({});
}

void ImpatientPlayer::LoseConnection() {
  // The server is stopped and started again within the same deed, so it is back when Do checks
  // whether he gets on.
  stage.Let("server stop");
  host.RunFor(UntilItIsGivenUp);
  stage.Let("server start");
}

// --- Lessons ---------------------------------------------------------------------------------------------------------

bool ImpatientPlayer::PlayLessons() {
  bool isAny = false;
  for (const auto& [lesson, name] : EnumNames(TutorialType())) {
    if (base::ToText(lesson).find(plan.word) == std::string::npos) continue;
    TryLesson(lesson);
    // Set even if TryLesson leaves the lesson out by chance. Otherwise Play would go on to the
    // pages for a word that does name a lesson.
    isAny = true;
  }
  return isAny;
}

void ImpatientPlayer::TryLesson(TutorialType lesson) {
  constexpr int DeedsInMatches = 15;  // he does one of so many: each begins the match anew
  if (IsMatch(lesson) && random() % plan.oneOf != 0) return;
  // BeginLesson both brings the game to the step and tells whether there is one. A match is tried
  // at 0, 20, 40 and so on, other lessons at each step.
  for (int step = 0; BeginLesson(lesson, step); step += IsMatch(lesson) ? 20 : 1) {
    host.RunFor(1);
    std::printf("%s, step %d\n", base::ToText(lesson).c_str(), step);
    auto possible = PossibleTaps();
    possible.insert(possible.end(), always.begin(), always.end());
    // The draw stands before BeginLesson, so a new account is made only for what is really done.
    // Ten taps and the two fixed deeds make 36 pairs with the three delays; in a match two or
    // three of them are drawn on average. Each deed begins the lesson again, since the one before
    // has changed it.
    for (const Deed& deed : possible)
      for (const float delay : Delays)
        if (random() % (IsMatch(lesson) ? DeedsInMatches : plan.oneOf) == 0 && BeginLesson(lesson, step))
          Do(base::ToText(lesson) + ", step " + std::to_string(step), delay, deed, [&] { return EndsLesson(lesson); });
  }
}

// Up to the moment in which he has done as many steps. False when there are fewer.
bool ImpatientPlayer::BeginLesson(TutorialType lesson, int step) {
  constexpr int Patience = 60, LongestMatch = 300;
  LogInAs(Communication::Career::BrandNew);
  auto& lessons = TutorialModel::Instance();
  // Lessons count as done by their order in the enum, but never beyond FullMatch: a later lesson
  // finds just those before FullMatch finished. TrophyRoad alone has FullMatch finished as well.
  for (const auto& each : EnumNames(TutorialType()))
    if (each.value < std::min(lesson, FullMatch) || (lesson == TrophyRoad && each.value == FullMatch))
      lessons.Finish(each.value);
  if (lesson == TransferCenter) model::TrophyRoadModel::AddFans(200);
  {
    const platform::OutsideWork realTime;  // until the server knows
    host.RunFor(0.3f);
  }
  // The lessons were finished in the running game. Logging in again makes it start from what the
  // server has stored, which is why the wait stands before it.
  LogInAgain();
  Newcomer newcomer(host);
  if (IsMatch(lesson)) {
    // In a match a step is one action of the newcomer. At step 300 the answer is false, so the
    // last one tried is 280.
    for (int done = 0; done < step && !lessons.IsFinished(lesson); ++done) newcomer.Act();
    return step < LongestMatch && !lessons.IsFinished(lesson);
  }
  // A highlight counts as a new step only if its control differs from the one touched last. The
  // pointer is weak so as not to keep that control alive; once it is gone, lock gives null and any
  // next control is new.
  std::weak_ptr<ui::Control> last;
  for (int done = 0, waited = 0; done < step; ++waited) {
    // Every round counts, touches as well as waits of 0.2 s, so he gives up after 61 rounds. Step
    // 0 never gets here and succeeds at once.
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
  constexpr int MostActions = 60, MostInMatch = 1500;
  Newcomer newcomer(host);
  // The limit is worked out anew each round, so a lesson that leads into a match gets 1500 actions
  // while the match is on, and 60 otherwise.
  for (int actions = 0; actions < (IsMatch(lesson) || IsInMatch() ? MostInMatch : MostActions); ++actions) {
    if (TutorialModel::Instance().IsFinished(lesson)) return true;
    newcomer.Act();
    // After actions 4, 9, 14 and so on he also presses the back key, which gets him out of what
    // the newcomer doesn't close.
    if (actions % 5 != 4) continue;
    PressKey(host, platform::KeyCode::Escape);
    if (IsInMatch()) Swipe();  // where no hand tells him what to do
  }
  return false;
}

// --- Pages -----------------------------------------------------------------------------------------------------------

void ImpatientPlayer::PlayPages() {
  LogInAs(Communication::Career::FullSeason);
  GetsHome();
  // The queue starts with the home tab and grows at its back while its front is tried, so pages
  // near home come first. It runs dry because Notice takes each tap of a page only once and limits
  // the way.
  for (Notice({}); !pages.empty(); pages.pop_front()) {
    const Page page = pages.front();
    std::printf("%s\n", base::Join(page.way, ", ").insert(0, page.name + ": ").c_str());
    const bool isWanted = page.name.find(plan.word) != std::string::npos;
    LogInAs(Communication::Career::FullSeason);
    // Notice queues no page without deeds, so the remainder is defined. On a wanted page this deed
    // is done at delay 0 whatever the draw says, so that large values of oneOf still find further
    // pages.
    const Deed* const leadsOn = &page.deeds[random() % page.deeds.size()];  // however few he does
    for (const Deed& deed : page.deeds) {
      for (const float delay : isWanted ? std::vector(std::begin(Delays), std::end(Delays)) : std::vector{1.0f}) {
        const bool isSure = &deed == leadsOn && delay == Delays[0];
        if (random() % plan.oneOf != 0 && !isSure) continue;
        // The way may fail because earlier deeds have used something up, so it is tried once more
        // on a fresh account. If that fails too, only the remaining delays of this deed are
        // dropped.
        if (!Visit(page)) LogInAs(Communication::Career::FullSeason);
        if (!Visit(page)) break;  // it can't be repeated
        Do(page.name, delay, deed, [&] {
          auto way = page.way;
          way.push_back(deed.name);
          // Noticed before going home, as GetsHome leaves the very page that the deed has opened.
          Notice(std::move(way));
          return GetsHome();
        });
      }
    }
  }
}

// What a way has led to. What he knows already may lie over something new, as rules that are shown once.
void ImpatientPlayer::Notice(std::vector<std::string> way) {
  constexpr size_t LongestWay = 6;
  while (!IsInMatch() && way.size() <= LongestWay) {
    Page page{ShownPage(), way, PossibleTaps()};
    // The test also remembers: each tap that is new for a page of this name goes into known and
    // stays in the list, the others are erased. The fixed deeds are added only afterwards, or they
    // would make a page look new.
    std::erase_if(page.deeds, [&](const Deed& tap) { return !known.insert(page.name + " " + tap.name).second; });
    if (!page.deeds.empty()) {
      page.deeds.insert(page.deeds.end(), always.begin(), always.end());
      return pages.push_back(std::move(page));
    }
    // Without a popup nothing lies beneath, so there is nothing more to find. Otherwise he goes
    // back once, and "back" joins the way so that Visit can repeat it.
    if (App().Popups().NothingIsOpened()) return;
    always.front().act();
    way.push_back(always.front().name);
    host.RunFor(1);
  }
}

// Right when it opens.
bool ImpatientPlayer::Visit(const Page& page) {
  if (!GetsHome()) LogInAs(Communication::Career::FullSeason);
  for (size_t i = 0; i < page.way.size(); ++i) {
    // He waits between the taps but neither before the first nor after the last, so that the delay
    // in Do starts when the page opens.
    if (i > 0) host.RunFor(1);
    if (const auto deed = std::ranges::find(always, page.way[i], &Deed::name); deed != always.end()) {
      deed->act();
      continue;
    }
    // Controls are found by name again, since their places may differ from the last visit.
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
      PlayMatch();
      continue;
    }
    const auto* main = screens::MainScreen::Instance();
    const ui::Control* home = main ? main->Navigation().GetListItem(Home) : nullptr;
    // The home item must exist, lie under no popup and be reachable. Only then is it tapped; in
    // all other cases the back key has to clear the way.
    const bool isFree = home && App().Popups().NothingIsOpened() && IsReached(*home);
    if (isFree && ShownPage() == HomeTab) return true;
    const std::string before = ShownPage();
    if (isFree)
      Tap(host, MiddleOf(*home));
    else
      PressKey(host, platform::KeyCode::Escape);
    host.RunFor(0.5f);
    // The back key has changed nothing, so this page must be left by a tap.
    if (!isFree && ShownPage() == before) TapSomething();
  }
  return false;
}

// What he has seldom tapped, or the middle of a page that goes on by any tap.
void ImpatientPlayer::TapSomething() {
  auto targets = TargetsOnScreen();
  std::erase_if(targets, [](const Target& target) { return !IsReached(*target.control); });
  const auto next = std::ranges::min_element(targets, {}, [this](const Target& target) {
    const bool isButton = dynamic_cast<const ui::Button*>(target.control);
    // A button tapped 4 times counts 4, a text tapped once counts 5, so the button is still
    // preferred. Names not tapped yet count 0.
    return taps[target.name] * (isButton ? 1 : 5);  // texts and pictures seldom lead on
  });
  if (next != targets.end()) ++taps[next->name];
  // One time in four he taps the middle although a target was found, which gets him past pages
  // where no target helps.
  const bool isAnywhere = next == targets.end() || random() % 4 == 0;
  Tap(host, isAnywhere ? base::Vector2{0.5f * plan.display.width, 0.5f * plan.display.height} : next->middle);
  host.RunFor(0.5f);
}

// --- Matches ---------------------------------------------------------------------------------------------------------

// The first one of each kind to its end, without ever waiting for what the match shows him.
void ImpatientPlayer::PlayMatch() {
  constexpr int MostActions = 5000;
  const auto& match = match::MatchModel::Instance().Data();
  // A kind of match that he has played already, or a match without data, is left by logging in
  // again.
  if (!match || !played.insert(match->type).second) return LogInAgain();
  for (int action = 0; IsInMatch(); ++action) {
    if (action == MostActions) {
      Complain("The match doesn't end");
      return LogInAs(Communication::Career::FullSeason);
    }
    host.RunFor(Delays[random() % std::size(Delays)]);
    // This list hides the member of the same name, in which TapSomething counts.
    const auto taps = PossibleTaps();
    // The draws follow one another. If there is something to tap, 120 actions come to about 3
    // pauses, 6 back keys, 37 taps and 74 swipes.
    if (random() % 40 == 0) {
      stage.Let("connection pause");
      host.RunFor(Delays[random() % std::size(Delays)]);
      stage.Let("connection go on");
    } else if (random() % 20 == 0) {
      PressKey(host, platform::KeyCode::Escape);
    } else if (!taps.empty() && random() % 3 == 0) {
      taps[random() % taps.size()].act();
    } else {
      Swipe();
    }
  }
}

// From whoever has the ball, if he sees him.
void ImpatientPlayer::Swipe() {
  constexpr int Steps = 4;
  const auto [width, height] = std::pair(float(plan.display.width), float(plan.display.height));
  const auto anywhere = [&] {
    return base::Vector2{width * float(random() % 100) / 100, height * float(random() % 100) / 100};
  };
  base::Vector2 from = anywhere();
  const auto* chance = match::HighlightContextBase::I();
  const auto* camera = platform::Camera::Main();
  if (chance && camera && random() % 2 == 0) {
    const auto feet = camera->WorldToScreenPoint(chance->GetPlayerPosition(chance->VeskDesignatedPlayerId()));
    // The camera counts y from the bottom, touches count it from the top: on a screen 1000 high,
    // feet at 300 are touched at 700.
    from = {feet.x, height - feet.y};
  }
  const base::Vector2 step = (anywhere() - from) * (1.f / Steps);
  const auto touch = [this](platform::TouchPhase phase, base::Vector2 point) {
    platform::Input().Post(platform::InputState::TouchChange{0, phase, point});
    host.RunFor(0.04f);
  };
  touch(platform::TouchPhase::Began, from);
  // Each move covers a quarter of the way, so the fourth already lies on the end, where the finger
  // is then lifted.
  for (int i = 1; i <= Steps; ++i) touch(platform::TouchPhase::Moved, from + step * float(i));
  touch(platform::TouchPhase::Ended, from + step * float(Steps));
}

// --- His account -----------------------------------------------------------------------------------------------------

void ImpatientPlayer::LogInAs(Communication::Career career) {
  // The account command needs a server, and there may be none at this moment.
  if (!game.Server()) stage.Let("server start");
  ui::PopupController::Instance().ClearPopupData<ui::PopupController::PopupData>();  // of the club that he leaves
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
  // Subscribed before begin, so that a login that finishes within it isn't missed.
  controller.OnLoginFinish += onLogin;
  begin();
  for (int waited = 0; !isIn && waited < Patience; ++waited) host.RunFrame();
  // Taken off before the exception may leave, because the callback refers to a local variable. The
  // limit of 6000 frames is 198 s at 0.033 s each.
  controller.OnLoginFinish -= onLogin;
  if (!isIn) throw base::Exception("Nobody can log in, after " + doing);
  const auto& match = match::MatchModel::Instance();  // with which new users begin
  while (!screens::MainScreen::Instance() && !match.IsUnplayed()) host.RunFrame();
}

}  // namespace startup
