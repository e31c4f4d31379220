#pragma once

#include "screens/preview/PreviewStage.h"
#include "startup/Game.h"

namespace startup {

// Lets steps files reach the game's screens, and what lies around the game:
//
//   let server stop              nobody listens any more
//   let server start             again, with the same users
//   let server break after 60    its next connection, after so many bytes
//   let server lose its next answer      whatever is asked, except the time
//   let server be slow           its next answer comes after two seconds
//   let server answer USER_BANNED        whoever logs in, as GWLoginStatus names it; LOGIN_SUCCESS lets all in again
//   let settings {"Versions": {"Minimal": 9999}}      what the settings server says from now on
//   let network fail, let network work
//   let connection pause, let connection go on    before anybody has to log in anew
//   let next purchase fail       or: wait, until somebody agrees; come back after a restart
//   let waiting purchases succeed
//   let offers open              by themselves, when the home tab opens next; as they do in a game without steps
//   let command WalletModel.AddCurrency Hard 100      a developers' command: core/commands/Commands.h
//   let account full season      the user logs in anew and finds himself so far; world/sample/Account.h has all careers
//   let dice fall 7              each number is another game of chance, always the same. It falls so from the
//                                start, and anew from here on: say it right before what must not depend on earlier
//                                steps
//   let screen become 1080 2400  as a window that is resized
//   let 3 days pass              or hours or minutes, in a game without a window; as if the device slept
//   let date jump -8 hours       as when somebody sets the device's date, likewise
class GameStage : public screens::PreviewStage {
 public:
  explicit GameStage(Game& game) : game(game) {}  // which must outlive it

  // When the user is logged in, or is told why he can't be.
  bool CanOpen() override;
  void Let(const std::string& event) override;
  static bool IsOfDice(const std::string& event) { return event.starts_with("dice fall "); }
  // No answer may be on its way when time passes or jumps: it would seem to take hours.
  bool IsMomentFor(const std::string& event) override;

 private:
  void LetServer(const std::string& event);
  void LetDice(const std::string& number);
  void LetAccount(const std::string& career);

  Game& game;
};

}  // namespace startup
