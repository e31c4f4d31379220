#include "startup/CommandLine.h"

#include <tuple>

namespace startup {

const char* CommandLine::Help() {
  return "Football\n"
         "  --club          opens the user's club after the login\n"
         "  --headless      without a window, by a clock of its own\n"
         "  --steps FILE    plays the steps of the file\n"
         "  --size WxH      size of the screen in pixels\n"
         "  --notch PIXELS  a camera covers so much of its top, as 177 of a screen of 1179x2556\n"
         "  --matches       opens the developers' matches instead; a tap into the top right corner leaves one\n"
         "  --link LINK     opens a link into the game, such as game://shop?utm_source=mail\n";
}

CommandLine::CommandLine(base::Arguments& arguments) {
  isHeadless = arguments.Take("--headless");
  stepsFile = arguments.TakeValue("--steps");
  link = arguments.TakeValue("--link");
  std::tie(width, height) = arguments.TakeSize("--size", {0, 0});
  notch = arguments.TakeNumber("--notch", 0);
  opensClub = arguments.Take("--club");
  if (arguments.Take("--matches")) opensClub = false;
  arguments.End();
}

}  // namespace startup
