#include "core/commands/Commands.h"
#include "match/matchtests/PassingTest.h"

namespace match {

void RegisterMatchtestsTypes() {
  core::RegisterCommands("PassingTest", {{"CreatePassingTest", &PassingTests::CreatePassingTest, {"name", "json"}}});
}

}  // namespace match
