#include <imgui/imgui.h>

#include "base/Inspection.h"
#include "platform/debug/DebugGui.h"
#include "platform/debug/Table.h"

namespace platform::gui {
namespace {

using base::Type;
using base::TypeKind;

bool Real(const std::string& label, const Type& type, void* value) {
  auto number = float(type.toReal(value));
  if (!Number(label, number)) return false;
  type.fromReal(value, number);
  return true;
}

bool Integer(const std::string& label, const Type& type, void* value) {
  auto number = int32_t(type.toInteger(value));
  if (!Number(label, number)) return false;
  type.fromInteger(value, number);
  return true;
}

bool Boolean(const std::string& label, const Type& type, void* value) {
  bool isOn = type.toInteger(value) != 0;
  if (!Toggle(label, isOn)) return false;
  type.fromInteger(value, isOn);
  return true;
}

bool Enumeration(const std::string& label, const Type& type, void* value) {
  if (type.names.empty()) return Integer(label, type, value);
  const auto choices = base::ChoicesOf(type);
  int32_t index = base::ChoiceIndex(choices, type.toInteger(value));
  if (!Choice(label, index, base::NamesOf(choices))) return false;
  type.fromInteger(value, choices[size_t(index)].value);
  return true;
}

bool Elements(const Type& type, void* list) {
  bool isChanged = false;
  for (size_t i = 0; i < type.count(list); ++i)
    isChanged |= Inspector("[" + std::to_string(i) + "]", type.element(), type.at(list, i));
  return isChanged;
}

bool List(const Type& type, void* list, bool isTable) {
  bool isChanged = isTable ? Table("table", type, list) : Elements(type, list);
  if (type.append && Button("Add")) type.append(list), isChanged = true;
  if (type.count(list) > 0) {
    SameLine();
    if (Button("Clear")) type.clear(list), isChanged = true;
  }
  return isChanged;
}

std::string KeyText(const Type& type, const void* key) {
  if (type.kind == TypeKind::Text) return *static_cast<const std::string*>(key);
  if (!type.toInteger) return "?";
  const int64_t number = type.toInteger(key);
  for (const Type::Name& name : type.names)
    if (name.value == number) return std::string(name.name);
  return std::to_string(number);
}

bool Map(const Type& type, void* map) {
  struct Visit {
    const Type& type;
    bool isChanged = false;
  } visit{type};
  type.visit(map, &visit, [](void* context, const void* key, const void* value) {
    auto& self = *static_cast<Visit*>(context);
    if (value)
      self.isChanged |= Inspector(KeyText(self.type.key(), key), self.type.element(), const_cast<void*>(value));
  });
  return visit.isChanged;
}

bool Optional(const std::string& label, const Type& type, void* optional) {
  void* target = type.target(optional);
  bool isThere = target != nullptr;
  bool isChanged = false;
  if (type.emplace && Toggle(label, isThere)) {
    isThere ? void(type.emplace(optional)) : type.clear(optional);
    isChanged = true;
    target = type.target(optional);
  }
  if (!target) return isChanged;
  ImGui::Indent();
  isChanged |= Inspector(label + "##value", type.element(), target);
  ImGui::Unindent();
  return isChanged;
}

// Members that are numbers only, as those of a vector, need one line.
bool IsShort(const Type& type) {
  const auto members = type.AllMembers();
  return !members.empty() && members.size() <= 4 && std::ranges::all_of(members, [](const base::FoundMember& found) {
    return found.member->type().kind == TypeKind::Real && !found.member->IsProperty();
  });
}

bool Numbers(const std::string& label, const Type& type, void* object) {
  const auto members = type.AllMembers();
  float values[4] = {};
  for (size_t i = 0; i < members.size(); ++i)
    values[i] = float(members[i].member->type().toReal(members[i].Address(object)));
  ImGui::SetNextItemWidth(60 * DebugGui().Scale() * float(members.size()));
  if (!ImGui::InputScalarN(label.c_str(), ImGuiDataType_Float, values, int(members.size()), nullptr, nullptr, "%.4g"))
    return false;
  for (size_t i = 0; i < members.size(); ++i) members[i].member->type().fromReal(members[i].Address(object), values[i]);
  return true;
}

template <class Draw>
bool Folded(const std::string& label, Draw draw) {
  const bool isOpen = ImGui::TreeNodeEx(label.c_str(), ImGuiTreeNodeFlags_SpanAvailWidth);
  const ImVec2 min = ImGui::GetItemRectMin(), max = ImGui::GetItemRectMax();
  if (ImGui::IsItemVisible()) DebugGui().Remember(label, {(min.x + max.x) / 2, (min.y + max.y) / 2});
  if (!isOpen) return false;
  const bool isChanged = draw();
  ImGui::TreePop();
  return isChanged;
}

bool IsTable(const base::Member& member) {
  const Type& type = member.type();
  return member.HasMark(TableAttribute) && type.kind == TypeKind::List && type.element().kind == TypeKind::Object;
}

// A class around one text, as a formula, is edited like a text.
bool IsText(const Type& type) {
  const auto members = type.AllMembers();
  return members.size() == 1 && members[0].member->type().kind == TypeKind::Text;
}

}  // namespace

bool InspectMember(const std::string& label, const base::FoundMember& found, void* object) {
  const base::Member& member = *found.member;
  const bool isReadOnly = member.IsProperty() && !member.set;
  if (isReadOnly) ImGui::BeginDisabled();
  const bool isChanged = base::VisitMember(found, object, [&](void* value) {
    if (IsTable(member)) return Folded(label, [&] { return List(member.type(), value, true); });
    return Inspector(label, member.type(), value);
  });
  if (isReadOnly) ImGui::EndDisabled();
  return isChanged;
}

bool Inspector(const base::Type& type, void* object) {
  bool isChanged = false;
  for (const base::FoundMember& found : type.AllMembers())
    isChanged |= InspectMember(std::string(found.member->name), found, object);
  return isChanged;
}

bool Inspector(const std::string& label, const base::Type& type, void* value) {
  switch (type.kind) {
    case TypeKind::Boolean: return Boolean(label, type, value);
    case TypeKind::Integer: return Integer(label, type, value);
    case TypeKind::Real: return Real(label, type, value);
    case TypeKind::Text: return TextField(label, *static_cast<std::string*>(value));
    case TypeKind::Enumeration: return Enumeration(label, type, value);
    case TypeKind::List: return Folded(label, [&] { return List(type, value, false); });
    case TypeKind::Map: return Folded(label, [&] { return Map(type, value); });
    case TypeKind::Optional: return Optional(label, type, value);
    case TypeKind::Pointer: {
      void* target = type.target(value);
      return target && Folded(label, [&] { return Inspector(type.element(), target); });
    }
    case TypeKind::Object:
      if (IsShort(type)) return Numbers(label, type, value);
      if (IsText(type))
        return base::VisitMember(type.AllMembers()[0], value,
                                 [&](void* text) { return TextField(label, *static_cast<std::string*>(text)); });
      return Folded(label, [&] { return Inspector(type, value); });
    case TypeKind::Set:
    case TypeKind::Opaque: break;
  }
  Note(label);
  return false;
}

}  // namespace platform::gui
