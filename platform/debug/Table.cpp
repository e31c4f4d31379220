/*
 * Draws a described list as an ImGui table whose fields can be edited, and reports whether
 * anything changed. Table first gathers a Columns from the description of the row class: its
 * visible members, and the methods whose marks hide cells, find mistakes or fill the context menu.
 * For each row it then draws the number, the cells, the caller's extra cell and the menu. Marks
 * are plain texts, a name followed by words after a space, and Find is what takes them apart.
 * Drawn names and fields are also reported to DebugGui with their places.
 */
#include "platform/debug/Table.h"

#include <imgui/imgui.h>

#include "base/Text.h"
#include "base/Value.h"
#include "platform/debug/DebugGui.h"

namespace platform::gui {
namespace {

using base::Type;
using base::TypeKind;
using Marks = std::vector<std::string_view>;

// What stands behind the name of a mark; nothing where there is no such mark.
std::optional<std::string> Find(const Marks& marks, std::string_view name) {
  // The name has to end where the mark ends or at a space, so "CellWidth" doesn't match
  // "CellWidthMax 90". "HideColumn Id Agent" gives "Id Agent", and a mark without further words
  // gives an empty text, which is not the same as nullopt. The first match wins.
  for (const std::string_view mark : marks)
    if (mark.starts_with(name) && (mark.size() == name.size() || mark[name.size()] == ' '))
      return std::string(mark.substr(std::min(name.size() + 1, mark.size())));
  return std::nullopt;
}

// Compares whole words, so a mark for "Agent" leaves a column "Age" alone.
bool AppliesTo(const std::string& names, const base::FoundMember& column) {
  return std::ranges::count(base::Split(names, " "), column.member->name) > 0;
}

// A method of the rows' class, with what its mark says.
struct MarkedMethod {
  // Refers into the type's own description, which has to outlive the table.
  const base::Method& method;
  ptrdiff_t offset;  // of the class that has it
  std::string words;

  // The row points to the whole object, while a method from a base class expects the part that is
  // its own class; the offset leads there.
  base::Value Invoke(void* row) const { return method.call(static_cast<char*>(row) + offset, nullptr); }
};

// Walks from the class up through its bases, so a class's own methods come before inherited ones.
std::vector<MarkedMethod> MethodsWith(std::string_view mark, const Type& type) {
  std::vector<MarkedMethod> found;
  ptrdiff_t offset = 0;
  for (const Type* at = &type; at; at = at->base ? &at->base() : nullptr) {
    for (const base::Method& method : at->methods)
      if (auto words = Find(method.marks, mark)) found.push_back({method, offset, std::move(*words)});
    // Added only after the methods of this class are done, as it belongs to the next one up. With
    // a base at 8 that has its own base at 16, methods of the topmost class get 24.
    offset += at->baseOffset;
  }
  return found;
}

std::vector<base::FoundMember> ColumnsOf(const Type& type) {
  std::vector<base::FoundMember> columns = type.AllMembers();
  // Each class on the way up may hide columns, inherited ones too, but only the first HideColumn
  // mark of a class is read.
  for (const Type* at = &type; at; at = at->base ? &at->base() : nullptr)
    if (const auto hidden = Find(at->marks, "HideColumn"))
      std::erase_if(columns, [&](const base::FoundMember& column) { return AppliesTo(*hidden, column); });
  return columns;
}

float WidthOf(const base::FoundMember& column) {
  const TypeKind kind = column.member->type().kind;
  const bool isShort = kind == TypeKind::Boolean || kind == TypeKind::Integer || kind == TypeKind::Real;
  Marks marks = column.member->marks;
  // Find takes the first match, so a default at the end loses to the member's own mark and also
  // makes sure that there is something to dereference. An unmarked text gets 120, a number 65. The
  // mark must hold a number, or std::stof throws.
  marks.push_back(isShort ? CellWidth::Tiny : CellWidth::Medium);  // counts if there is no other
  return std::stof(*Find(marks, "CellWidth"));
}

// Names are long: "ShootingAccuracy" takes two lines.
void DrawHead(const base::FoundMember& column) {
  const std::string name(column.member->name);
  std::string lines;
  for (size_t i = 0; i < name.size(); ++i) {
    // Breaks only between a small letter and a capital, so "UserID" becomes "User" and "ID", and
    // the capitals of "ID" stay together.
    if (i > 0 && std::isupper(uint8_t(name[i])) && std::islower(uint8_t(name[i - 1]))) lines += '\n';
    lines += name[i];
  }
  ImGui::TextUnformatted(lines.c_str());
  // Remembered without the line breaks, under the name that the member has in code.
  DebugGui().RememberText(name);
}

void RememberItem(const std::string& label) {
  if (!ImGui::IsItemVisible()) return;
  const ImVec2 min = ImGui::GetItemRectMin(), max = ImGui::GetItemRectMax();
  DebugGui().Remember(label, {(min.x + max.x) / 2, (min.y + max.y) / 2});
}

// What the rows of one table have in common.
struct Columns {
  explicit Columns(const Type& row)
      : columns(ColumnsOf(row)),
        visibilities(MethodsWith("CellVisibility", row)),
        validations(MethodsWith("ValidateCellAttribute", row)),
        menu(MethodsWith("TableMenuItem", row)) {}

  std::vector<base::FoundMember> columns;
  std::vector<MarkedMethod> visibilities, validations, menu;

  bool ShouldShow(const base::FoundMember& column, void* row) const {
    // Methods that don't name the column have no say. Of those that do, each must agree, and a
    // column that none of them names is shown.
    return std::ranges::all_of(visibilities, [&](const MarkedMethod& method) {
      return !AppliesTo(method.words, column) || method.Invoke(row).As<bool>();
    });
  }

  std::string Validate(const base::FoundMember& column, void* row) const {
    // The first complaint wins, so a class's own check comes before those of its bases. An empty
    // answer means that nothing is wrong.
    for (const MarkedMethod& method : validations) {
      if (!AppliesTo(method.words, column)) continue;
      const base::Value message = method.Invoke(row);
      if (message && !message.As<std::string>().empty()) return message.As<std::string>();
    }
    return "";
  }

  bool DrawCell(const base::FoundMember& column, void* row, size_t index) const {
    if (!ShouldShow(column, row)) return false;
    // Judged before the field is drawn: what is typed in this frame gets its colour and note in
    // the next.
    const std::string name(column.member->name), mistake = Validate(column, row);
    if (!mistake.empty()) ImGui::PushStyleColor(ImGuiCol_FrameBg, IM_COL32(150, 30, 30, 255));
    bool isChanged = InspectMember("##" + name, column, row);
    // A text counts once it is complete, because the rows may be put into another order then.
    if (column.member->type().kind == TypeKind::Text) isChanged = ImGui::IsItemDeactivatedAfterEdit();
    // Has to come before Note, which would become ImGui's last item and give its own place instead
    // of the field's.
    RememberItem(name + " " + std::to_string(index));
    if (mistake.empty()) return isChanged;
    ImGui::PopStyleColor();
    Note(mistake);
    return isChanged;
  }

  bool DrawMenu(void* row, float top) const {
    // Expects to run straight after the row's cells: the row reaches from `top` to the lower edge
    // of the item drawn last.
    const float mouse = ImGui::GetMousePos().y;
    const bool isInRow = mouse >= top && mouse < ImGui::GetItemRectMax().y && ImGui::IsWindowHovered();
    // The popup's id includes the row number that Table has pushed, so each row opens a menu of
    // its own.
    if (!menu.empty() && isInRow && ImGui::IsMouseReleased(ImGuiMouseButton_Right)) ImGui::OpenPopup("menu");
    if (!ImGui::BeginPopup("menu")) return false;
    bool isChanged = false;
    for (const MarkedMethod& item : menu) {
      // Picking an item counts as a change whatever its method answers, since it may have altered
      // the row.
      if (ImGui::Selectable(item.words.c_str())) item.Invoke(row), isChanged = true;
      RememberItem(item.words);
    }
    ImGui::EndPopup();
    return isChanged;
  }
};

}  // namespace

bool Table(const std::string& id, const Type& list, void* value, const base::Callback<void(int32_t row)>& drawMore) {
  constexpr auto Flags = ImGuiTableFlags_RowBg | ImGuiTableFlags_BordersInnerV | ImGuiTableFlags_SizingFixedFit;
  const Columns table(list.element());
  // The row number comes first and the caller's cell last: five members and a `drawMore` make
  // seven columns.
  const int count = 1 + int(table.columns.size()) + (drawMore ? 1 : 0);
  // EndTable may follow only a BeginTable that returned true, hence the early return.
  if (!ImGui::BeginTable(id.c_str(), count, Flags)) return false;
  ImGui::TableSetupColumn("");
  for (const base::FoundMember& column : table.columns)
    ImGui::TableSetupColumn(column.member->name.data(), ImGuiTableColumnFlags_WidthFixed,
                            WidthOf(column) * DebugGui().Scale());
  ImGui::TableNextRow(ImGuiTableRowFlags_Headers);
  // Passes over the column of row numbers, which has no heading.
  ImGui::TableNextColumn();
  for (const base::FoundMember& column : table.columns) {
    ImGui::TableNextColumn();
    DrawHead(column);
  }

  bool isChanged = false;
  // The count is asked for again before each row, so a list that a menu item has shortened isn't
  // read past its end.
  for (size_t i = 0; i < list.count(value); ++i) {
    // Used for the cells and once more for the menu after `drawMore`, which therefore must leave
    // the elements where they are.
    void* const row = list.at(value, i);
    // Fields of a column have the same label in all rows; the number keeps their ids apart.
    ImGui::PushID(int(i));
    ImGui::TableNextRow();
    ImGui::TableNextColumn();
    const float top = ImGui::GetCursorScreenPos().y;
    ImGui::AlignTextToFramePadding();
    ImGui::TextDisabled("%zu", i);
    for (const base::FoundMember& column : table.columns) {
      ImGui::TableNextColumn();
      isChanged |= table.DrawCell(column, row, i);
    }
    if (drawMore) ImGui::TableNextColumn(), drawMore(int32_t(i));
    isChanged |= table.DrawMenu(row, top);
    ImGui::PopID();
  }
  ImGui::EndTable();
  return isChanged;
}

}  // namespace platform::gui
