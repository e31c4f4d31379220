#include "startup/CommandLine.h"

#include <cstdio>

#include "base/Exception.h"

namespace startup {

const char* CommandLine::Help() {
  return "Football\n"
         "  --club          opens the user's club after the login\n"
         "  --headless      without a window, by a clock of its own\n"
         "  --steps FILE    plays the steps of the file\n"
         "  --size WxH      size of the screen in pixels\n"
         "  --matches       opens the developers' matches instead; a tap into the top right corner leaves one\n"
         "  --link LINK     opens a link into the game, such as game://shop?utm_source=mail\n";
}

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
  CommandLine line;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& option = arguments[i];
    const auto value = [&]() -> const std::string& {
      if (i + 1 == arguments.size()) throw base::ArgumentException(option + " needs a value");
      return arguments[++i];
    };
    if (option == "--club") {
      line.opensClub = true;
    } else if (option == "--matches") {
      line.opensClub = false;
    } else if (option == "--headless") {
      line.isHeadless = true;
    } else if (option == "--steps") {
      line.stepsFile = value();
    } else if (option == "--link") {
      line.link = value();
    } else if (option == "--size") {
      const std::string& size = value();
      char rest = 0;
      const int read = std::sscanf(size.c_str(), "%5dx%5d%c", &line.width, &line.height, &rest);
      if (read != 2 || line.width <= 0 || line.height <= 0)
        throw base::ArgumentException(size + " is no size, as 1080x1920");
    } else if (option == "--help") {
      line.wantsHelp = true;
    } else {
      throw base::ArgumentException("Unknown option " + option);
    }
  }
  return line;
}

}  // namespace startup
