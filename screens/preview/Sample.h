#pragma once

#include <vector>

namespace screens {

// What a control shows when it is opened alone: the next element of a list that the user has, so that copies side by
// side differ. Nothing of an empty one.
//
//   void PlayerCardControl::OnStartInIsolationMode() {
//     ListItem::OnStartInIsolationMode();
//     if (!Data()) SetData(Sample(model::SquadModel::Instance().AllPlayers()));
//   }
struct Samples {
  inline static size_t taken = 0;  // since the last preview was opened
};

template <class T>
T Sample(const std::vector<T>& all) {
  return all.empty() ? T() : all[Samples::taken++ % all.size()];
}

}  // namespace screens
