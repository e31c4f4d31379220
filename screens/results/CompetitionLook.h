#pragma once

#include <string>

#include "ui/style/UiColor.h"
#include "wire/messages/Matches.h"

namespace screens {

// How a competition is named and shown wherever it ends or goes on.
struct CompetitionLook {
  CompetitionLook(Communication::MatchType competition, int32_t divisionId);  // throws for what is no competition

  std::string name;  // of the division, in capitals
  std::string emblem;
  std::string trophy;
  ui::UiColor color;
};

}  // namespace screens
