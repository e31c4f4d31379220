#pragma once

#include <string>

#include "model/competitions/LeagueWrappers.h"
#include "wire/Serializer.h"

namespace model {

// What the user hasn't seen yet of the matches that he missed in a competition. The server tells it once, so it stays
// on the device even when the game ends, but no longer than the competition's season.
//
//   kept.Add(league.recap);
//   recap = kept.Sum<LeagueRecapWrapper, LeagueRecap>();
//   kept.Forget();  // he has seen it
class KeptRecaps {
 public:
  // The id is the competition's, which each season has its own.
  KeptRecaps(std::string competition, const std::string& id);

  void Add(const std::shared_ptr<const Communication::Record>& recap) const;  // unless it is null
  void Forget() const;

  // Null where there is none.
  template <class Wrapper, class Recap>
  std::shared_ptr<const Wrapper> Sum() const {
    std::shared_ptr<const Wrapper> sum;
    for (const Communication::Bytes& recap : Read())
      sum = ContinueRecap(sum, Communication::Serializer().Deserialize<Recap>(recap));
    return sum;
  }

 private:
  std::string Key() const;  // of the user who is logged in
  std::vector<Communication::Bytes> Read() const;

  const std::string competition, season;
};

}  // namespace model
