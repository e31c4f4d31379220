#pragma once

#include <string>

#include "model/competitions/LeagueWrappers.h"
#include "wire/Serializer.h"

namespace model {

// What the user hasn't seen yet of the matches that he missed in a competition. The server tells it once, so it stays
// on the device even when the game ends.
//
//   kept.Add(league.recap);
//   recap = kept.Sum<LeagueRecapWrapper, LeagueRecap>();
//   kept.Forget();  // he has seen it
class KeptRecaps {
 public:
  explicit KeptRecaps(std::string competition) : competition(std::move(competition)) {}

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

  const std::string competition;
};

}  // namespace model
