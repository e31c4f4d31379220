// Takes a picture of every screen and popup, as phones, a tablet and a wide window show it, in every language, for
// clubs that have everything and clubs that have nothing, and makes one page of them.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <map>

#include "base/Checked.h"
#include "base/Program.h"
#include "content/text/QvLocalization.h"
#include "content/text/ShippedLanguages.h"
#include "model/languages/LanguageModel.h"
#include "model/shop/OffersModel.h"
#include "platform/Console.h"
#include "platform/frame/OutsideWork.h"
#include "platform/hosts/HeadlessHost.h"
#include "platform/render/Camera.h"
#include "platform/storage/Folders.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/shop/HomeOffers.h"
#include "startup/GameStage.h"

namespace startup {
namespace {

using Communication::Career;
using content::LanguageInfo;

constexpr const char* Help =
    "album FOLDER [WORD]   pictures of all screens and popups whose names hold the word, and index.html beside them\n";

struct Shape {
  const char* name;
  int width, height;  // half of what such devices have: a page of pictures is looked at, not played
  int notch = 0;
};
constexpr Shape Shapes[] = {{"phone", 540, 960}, {"tall", 540, 1200, 80}, {"tablet", 768, 1024}, {"window", 960, 540}};

// One run of the game, in a process of its own.
struct Visit {
  const Shape* shape;
  const LanguageInfo* language;
  Career career;

  std::string Name() const {
    std::string name =
        std::string(shape->name) + "-" + std::string(language->name) + "-" + std::string(base::ToText(career));
    std::ranges::replace(name, ' ', '-');
    return name;
  }
};

// Each language of a club in mid-season, and the other clubs in the game's own language.
std::vector<Visit> AllVisits() {
  std::vector<Visit> visits;
  for (const Shape& shape : Shapes) {
    for (const auto& language : content::ShippedLanguages)
      visits.push_back({&shape, language.info, Career::FullSeason});
    for (const Career career : {Career::Empty, Career::EverythingUnlocked})
      visits.push_back({&shape, &LanguageInfo::English, career});
  }
  return visits;
}

class Photographer {
 public:
  Photographer(const Visit& visit, const platform::Path& folder)
      : visit(visit),
        folder(folder),
        host({.width = visit.shape->width,
              .height = visit.shape->height,
              .dotsPerInch = 80,
              .insets = {.top = visit.shape->notch}}),
        game(platform::FolderPaths::Under(platform::ShippedFolder(), scratch.path)) {
    host.SetFrameSeconds(0.05f);
    screens::TellmarApp::OpensClub = true;
    screens::HomeOffers::opensNewOffers = false;
    platform::ConsoleWritten() += listener;
    base::Deref(game.Server()).SetNextCareer(visit.career);
  }
  ~Photographer() {
    platform::Frames().Quit();
    host.Run();
    platform::ConsoleWritten() -= listener;
  }

  void TakeAll(std::string_view word) {
    WaitFor([this] { return stage.IsReady() && stage.CanOpen(); });
    Speak(*visit.language);
    AwaitOffers();
    host.RunFor(SecondsToOpen);  // the home tab stands behind the first popup, too
    platform::TakePicture();     // what was never drawn can't be blurred
    for (const std::string& name : GameStage::AllScreens())
      if (name.find(word) != std::string::npos) Take(name);
  }

 private:
  void AwaitOffers() {
    const platform::OutsideWork realTime;  // by which the server tells them
    const auto& offers = model::OffersModel::Instance();
    WaitFor([&] { return !offers.AllActiveOffers().empty() && offers.AllActiveNotDownloadedOffers().empty(); });
  }

  void Speak(const LanguageInfo& language) {
    if (&language == &LanguageInfo::English) return;
    model::LanguageModel::Instance().ChangeLanguage(language);  // the server has texts, too
    WaitFor([&language] {
      const auto* current = content::QvLocalization::CurrentLanguage();
      return current && current->LanguageInfo() == &language;
    });
  }

  void Take(const std::string& className) {
    place = className;
    platform::Guard([&] { stage.Open(className); });
    host.RunFor(SecondsToOpen);
    platform::TakePicture().SavePng((folder / (className + "-" + visit.Name() + ".png")).string());
  }

  template <class Condition>
  void WaitFor(Condition condition) {
    constexpr float PatienceSeconds = 60;
    for (float waited = 0; !condition(); waited += 0.05f) {
      if (waited > PatienceSeconds) throw base::Exception("The game doesn't come to it");
      host.RunFor(0.05f);
    }
  }

  void Note(platform::ConsoleEntry kind, const std::string& text, const std::string&) {
    if (kind >= platform::ConsoleEntry::Error)
      std::ofstream(folder / "errors.txt", std::ios::app) << visit.Name() << " " << place << ": " << text << "\n";
  }

  static constexpr float SecondsToOpen = 2;

  const Visit visit;
  const platform::Path folder;
  std::string place = "login";
  const base::Callback<void(platform::ConsoleEntry, const std::string&, const std::string&)> listener = {
      this, &Photographer::Note};
  const platform::TemporaryFolder scratch;
  platform::HeadlessHost host;
  Game game;
  GameStage stage{game};
};

// The pictures of one class lie in one row.
void WritePage(const platform::Path& folder) {
  std::map<std::string, std::vector<std::string>> rows;
  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    const std::string name = file.path().filename();
    const size_t dash = name.find('-');  // others aren't ours
    if (dash != name.npos && name.ends_with(".png")) rows[name.substr(0, dash)].push_back(name);
  }
  std::ofstream page(folder / "index.html");
  page << "<!doctype html><meta charset=utf-8><title>All screens</title>\n"
          "<style>body{background:#222;color:#eee;font:14px sans-serif}div{white-space:nowrap;overflow-x:auto}"
          "figure{display:inline-block;margin:6px}img{height:600px}</style>\n";
  for (auto& [className, files] : rows) {
    std::ranges::sort(files);
    page << "<h2>" << className << "</h2><div>";
    for (const std::string& file : files)
      page << "<figure><img loading=lazy src='" << file << "'><figcaption>"
           << file.substr(className.size() + 1, file.size() - className.size() - 5) << "</figcaption></figure>";
    page << "</div>\n";
  }
}

// False when one of them came to no end.
bool TakeAll(const platform::Path& folder, std::string_view word) {
  const size_t processes = std::max(1L, ::sysconf(_SC_NPROCESSORS_ONLN));
  const std::vector<Visit> visits = AllVisits();
  std::map<pid_t, std::string> running;
  bool areAllThere = true;
  for (size_t next = 0; next < visits.size() || !running.empty();) {
    while (next < visits.size() && running.size() < processes) {
      const Visit& visit = visits[next++];
      const pid_t id = ::fork();
      if (id == 0) {
        platform::Guard([&] { Photographer(visit, folder).TakeAll(word); });
        std::fflush(nullptr);
        ::_exit(0);
      }
      if (id > 0) running[id] = visit.Name();
    }
    int status = 0;
    const pid_t ended = ::wait(&status);
    if (ended < 0) break;
    std::printf("%s%s\n", running[ended].c_str(), status == 0 ? "" : " ended too early");
    std::fflush(stdout);
    areAllThere &= status == 0;
    running.erase(ended);
  }
  return areAllThere;
}

int Main(base::Arguments& arguments) {
  const platform::Path folder = arguments.Next("FOLDER");
  const std::string word = arguments.Next("WORD", "");
  arguments.End();
  std::filesystem::create_directories(folder);
  const bool areAllThere = TakeAll(folder, word);
  WritePage(folder);
  return areAllThere ? 0 : 1;
}

}  // namespace
}  // namespace startup

int main(int count, char** arguments) { return base::RunProgram(startup::Help, startup::Main, count, arguments); }
