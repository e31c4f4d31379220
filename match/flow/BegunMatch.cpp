#include "match/flow/BegunMatch.h"

#include "model/user/UserIds.h"
#include "platform/Services.h"

namespace match {
namespace {

std::string Key() { return "BegunMatch_" + std::to_string(model::MyUserId()); }

}  // namespace

void BegunMatch::Remember(const std::string& matchId) { platform::Preferences().SetText(Key(), matchId); }

std::string BegunMatch::Id() { return platform::Preferences().GetText(Key()); }

}  // namespace match
