#pragma once

#include "core/QvTime.h"
#include "model/market/AuctionsDataWrapper.h"
#include "screens/preview/Sample.h"
#include "world/sample/World.h"

namespace screens {

// What the transfer centre's controls show when they are opened alone.
inline std::shared_ptr<model::AuctionsDataWrapper> SampleMarket() {
  return std::make_shared<model::AuctionsDataWrapper>(
      *Communication::SampleTransfers(core::QvTime::UtcNow().ToUnixMilliseconds()));
}

}  // namespace screens
