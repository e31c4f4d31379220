#include "base/Exception.h"
#include "core/commands/Commands.h"
#include "core/commands/DeveloperCommands.h"
#include "platform/scene/Component.h"
#include "platform/scene/Scenes.h"

namespace core {
namespace {

// Throws once a second, to see where errors arrive, until its node goes.
class CrashlyticsTester final : public platform::Behaviour {
 public:
  static void InstantiateCrash() { platform::Scenes().Create("CrashlyticsTester").AddComponent<CrashlyticsTester>(); }

 protected:
  void OnUpdate() override {
    if (updatesBeforeException-- > 0) return;
    updatesBeforeException = UpdatesBetweenExceptions;
    throw base::Exception("test exception please ignore");
  }

 private:
  static constexpr int32_t UpdatesBetweenExceptions = 60;
  int32_t updatesBeforeException = 0;
};

}  // namespace

void RegisterCrashlyticsTester() {
  RegisterCommands("CrashlyticsTester", {{"InstantiateCrash", &CrashlyticsTester::InstantiateCrash}});
}

}  // namespace core
