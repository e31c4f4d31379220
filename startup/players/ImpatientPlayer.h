#pragma once

#include <deque>
#include <functional>
#include <map>
#include <random>
#include <set>

#include "match/data/MatchData.h"
#include "model/tutorials/TutorialModel.h"
#include "platform/Console.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/storage/TemporaryFolder.h"
#include "startup/GameStage.h"
#include "startup/players/Screen.h"

namespace startup {

// Somebody who waits for nothing. In every lesson, and on every page that he finds, he taps each button right when the
// page opens and shortly after, goes back by the phone's key, or loses the connection. After each of it he must still
// get on: a lesson and a match come to their ends, from any page some way leads home, and the server knows the same of
// him as the game did.
class ImpatientPlayer {
 public:
  struct Plan {
    platform::ScreenState::Display display;
    std::string word;   // only lessons and pages whose names hold it
    int32_t oneOf = 1;  // of so many things that he could do he does one
    uint32_t seed = 0;
    bool hasBadConnection = false;  // whatever he does, an answer gets lost or the connection breaks
    bool hasTwoThumbs = false;      // right after each tap he taps again, there or elsewhere
    bool hasSlowServer = false;     // which answers when he has long done the next thing
  };

  explicit ImpatientPlayer(Plan plan);
  ~ImpatientPlayer();

  int Play();  // how often he was caught, or the game wrote an error

 private:
  struct Deed {
    std::string name;
    std::function<void()> act;
  };
  // Or a tab, a panel or a drawer of it: whatever shows something new.
  struct Page {
    std::string name;
    std::vector<std::string> way;  // the names of what one taps, from the home tab on
    std::vector<Deed> deeds;
  };

  bool PlayLessons();  // false if none is wanted
  void PlayPages();
  void Notice(std::vector<std::string> way);
  void TryLesson(model::TutorialType lesson);
  bool BeginLesson(model::TutorialType lesson, int step);
  bool EndsLesson(model::TutorialType lesson);
  bool Visit(const Page& page);
  bool GetsHome();
  void TapSomething();
  void PlayMatch();
  void Swipe();
  void AskServer();

  void LogInAs(Communication::Career career);
  void LogInAgain();
  void AwaitLogin(const std::function<void()>& begin);
  bool IsInMatch() const;
  std::vector<Deed> PossibleTaps();
  void Do(const std::string& where, float delay, const Deed& deed, const std::function<bool()>& getsOn);
  void LoseConnection();
  void DisturbConnection();
  void RepairConnection();
  void Complain(const std::string& what);

  const Plan plan;
  std::mt19937 random;
  const platform::TemporaryFolder device;
  platform::HeadlessHost host;
  Game game;
  GameStage stage{game};
  const std::vector<Deed> always = {{"back", [this] { PressKey(host, platform::KeyCode::Escape); }},
                                    {"lost connection", [this] { LoseConnection(); }}};
  std::string doing;
  std::deque<Page> pages;       // which he hasn't visited yet
  std::set<std::string> known;  // what he has seen on them
  std::set<match::MatchType> played;
  std::map<std::string, int> taps;  // on what led him home
  int errors = 0, deeds = 0;
  const base::Callback<void(platform::ConsoleEntry, const std::string&, const std::string&)> listener;
};

}  // namespace startup
