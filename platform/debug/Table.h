#pragma once

#include <vector>

#include "base/Callback.h"
#include "platform/debug/Widgets.h"

// Lists as tables: a row for each element, a column for each of its members. Inspectors show those that are marked so:
//
//   type.Field<&Team::players>("Players", {gui::TableAttribute});
//
// The rows' class may say more by marks, in which members go by their names:
//
//   type.Field<&Player::name>("Name", {gui::CellWidth::Medium});  // or "CellWidth 90"
//   type.Mark("HideColumn Id Agent");
//   type.Method<&Player::IsGoalkeeper>("IsGoalkeeper", {"CellVisibility Reflexes Diving"});  // others lack these cells
//   type.Method<&Player::CheckAge>("CheckAge", {"ValidateCellAttribute Age"});  // says what is wrong with it, if any
//   type.Method<&Player::Retire>("Retire", {"TableMenuItem Send home"});        // offered by a right click on the row
//
// None of these methods takes arguments. They answer with a bool, a std::string and whatever they like.
namespace platform::gui {

constexpr std::string_view TableAttribute = "TableAttribute";

namespace CellWidth {  // as on a screen of 720 pixels
constexpr std::string_view Big = "CellWidth 250", Medium = "CellWidth 120", Small = "CellWidth 80",
                           Tiny = "CellWidth 65";
}

// `drawMore` fills one more cell at the end of each row. Steps files find a field as "Age 3", from row 0 on.
bool Table(const std::string& id, const base::Type& list, void* value,
           const base::Callback<void(int32_t row)>& drawMore = {});

template <class T>
bool Table(const std::string& id, std::vector<T>& rows, const base::Callback<void(int32_t row)>& drawMore = {}) {
  return Table(id, base::TypeOf<std::vector<T>>(), &rows, drawMore);
}

// One field of an Inspector.
bool InspectMember(const std::string& label, const base::FoundMember& member, void* object);

}  // namespace platform::gui
