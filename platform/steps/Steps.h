#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/math/Vector.h"
#include "platform/input/KeyCode.h"

namespace platform {

// What a player would do, written down: one step a line. Empty lines and those that begin with # say nothing.
//
//   wait SECONDS
//   tap ID            the middle of a control, once it is visible and rests there, or
//   tap LABEL         the same of a widget of the developers' panels, or
//   tap X Y           a point in pixels from the top left
//   drag X Y X2 Y2
//   carry X Y X2 Y2   lifts what is lifted by a hold, and keeps it over the second point until
//   drop
//   rest X Y          a thumb comes to rest on the glass, while another finger does all the rest, until
//   lift
//   right X Y         with a mouse's right button; X Y X2 Y2 drags with it
//   wheel NOTCHES     away from the user, where the pointer was last
//   type TEXT
//   key NAME          as in KeyCode: Escape, A, F1
//   hold NAME         presses a key until
//   release NAME
//   open CLASS        shows any screen, popup or control by the name of its class
//   open all CLASS    the same in all its states, side by side
//   open FILE.xml     shows a skin that is no part of the game yet
//   picture FILE.png
//   expect ID         waits until there is such a visible control
//   see TEXT          waits until a visible text holds it
//   let EVENT         something happens around the game; startup/GameStage.h lists what can
//   end               waits until the game ends by itself; fails after 20 seconds
//   quit              steps that follow are played by the next start of the game
//
// What doesn't come within a minute has failed. So never wait some seconds for what can be expected.
namespace steps {

struct Wait {
  float seconds;
};
struct Tap {
  std::string id;  // empty: the point
  base::Vector2 point;
};
struct Drag {
  base::Vector2 from, to;
};
struct Carry {
  base::Vector2 from, to;
};
struct Drop {};
struct Rest {
  base::Vector2 point;
};
struct Lift {};
struct Right {
  base::Vector2 from, to;
};
struct Wheel {
  float notches;
};
struct Type {
  std::string text;
};
struct Key {
  KeyCode key;
};
struct Hold {
  KeyCode key;
};
struct Release {
  KeyCode key;
};
struct Open {
  std::string className;
  bool inAllStates = false;
};
struct Picture {
  std::string file;
};
struct Expect {
  std::string id;
};
struct See {
  std::string text;
};
struct Let {
  std::string event;
};
struct End {};
struct Quit {};

}  // namespace steps

struct Step {
  std::variant<steps::Wait, steps::Tap, steps::Drag, steps::Carry, steps::Drop, steps::Rest, steps::Lift, steps::Right,
               steps::Wheel, steps::Type, steps::Key, steps::Hold, steps::Release, steps::Open, steps::Picture,
               steps::Expect, steps::See, steps::Let, steps::End, steps::Quit>
      action;
  std::string place;  // "login.steps:3: tap playButton", for errors
};

// Throws for the first line that is no step, with its place. The name is that of the file.
std::vector<Step> ParseSteps(std::string_view name, std::string_view text);

}  // namespace platform
