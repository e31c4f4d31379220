#include "platform/StackReader.h"

#include <gmock/gmock.h>

#include "platform/Console.h"
#include "platform/hosts/HeadlessHost.h"

namespace platform {
namespace {

using testing::HasSubstr;

TEST(StackReader, LetsReportsWaitForTheirStacksInTheirOrder) {
  std::vector<std::string> written;
  const base::Callback<void(ConsoleEntry, const std::string&, const std::string&)> listener =
      [&written](ConsoleEntry, const std::string& text, const std::string& stack) {
        written.push_back(text + "\n" + stack);
      };
  ConsoleWritten() += listener;
  HeadlessHost host;
  {
    StackReader reader;
    WriteToConsole(base::Exception("first"));
    EXPECT_TRUE(written.empty());
    ReportWithStack([] {
      WriteToConsole(ConsoleEntry::Info, "second");
      WriteToConsole(base::Exception("third"));
    });
    while (written.empty()) host.RunFrame();
    EXPECT_THAT(written, testing::ElementsAre(HasSubstr("first\n"), HasSubstr("second"), HasSubstr("third")));
    EXPECT_THAT(written.front(), HasSubstr("LetsReportsWait"));

    written.clear();
    WriteToConsole(base::Exception("at once"));
    EXPECT_EQ(written.size(), 1u);
  }
  {
    StackReader reader;
    WriteToConsole(base::Exception("as the game ends"));
  }
  EXPECT_EQ(written.size(), 2u);
  ConsoleWritten() -= listener;
}

}  // namespace
}  // namespace platform
