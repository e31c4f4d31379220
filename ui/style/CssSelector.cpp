#include "ui/style/CssSelector.h"

#include <map>
#include <memory>

#include "core/helpers/StringExtensions.h"
#include "ui/style/Conditions.h"
#include "ui/tree/Control.h"

namespace ui {
namespace {

std::string_view Trim(std::string_view text) {
  const size_t start = text.find_first_not_of(" \t\r\n");
  if (start == std::string_view::npos) return {};
  return text.substr(start, text.find_last_not_of(" \t\r\n") - start + 1);
}

bool IsOfClass(const Control& control, std::string_view name) {
  for (const base::Type* type = &control.GetType(); type; type = type->base ? &type->base() : nullptr)
    if (type->name == name) return true;
  return false;
}

}  // namespace

CssSelector::CssSelector(std::string_view text) {
  if (!text.empty() && (text[0] == '#' || text[0] == '.')) {
    type = SelectorType(text[0]);
    text.remove_prefix(1);
  }
  const size_t colon = text.find(':');
  name = text.substr(0, colon);
  if (colon != std::string_view::npos) state = VisualStateRegistry::GetStateId(text.substr(colon + 1));
}

bool CssSelector::Match(const Control& control) const {
  switch (type) {
    case SelectorType::Type: return IsOfClass(control, name);
    case SelectorType::Id: return core::EqualsIgnoreCase(control.Id(), name);
    case SelectorType::Class: return control.CssClass() == name;
  }
  throw base::ArgumentOutOfRangeException("type");
}

void CssSelector::FindMatch(const Control& root, std::vector<Control*>& matches) const {
  static std::vector<const Control*> queue;  // keeps its memory; the search calls nobody who could search
  queue.assign(1, &root);
  for (size_t next = 0; next < queue.size(); ++next) {
    for (const auto& child : queue[next]->Children()) {
      if (Match(*child))
        matches.push_back(child.get());
      else if (child->HasChildren())
        queue.push_back(child.get());
    }
  }
}

std::string CssSelector::ToString() const {
  std::string text = type == SelectorType::Type ? name : char(type) + name;
  if (state != 0) text += ":" + VisualStateRegistry::GetStateNames(state);
  return text;
}

const CssBlockHeader& CssBlockHeader::GetInstance(std::string_view text) {
  static auto& instances = *new std::map<std::string, std::unique_ptr<const CssBlockHeader>, std::less<>>;
  const auto found = instances.find(text);
  if (found != instances.end()) return *found->second;
  return *instances.emplace(text, std::make_unique<CssBlockHeader>(text)).first->second;
}

CssBlockHeader::CssBlockHeader(std::string_view text) : header(text) {
  if (const size_t at = text.find('@'); at != std::string_view::npos) {
    condition = Trim(text.substr(at + 1));
    text = text.substr(0, at);
  }
  for (text = Trim(text); !text.empty();) {
    const size_t blank = text.find(' ');
    selectors.emplace_back(Trim(text.substr(0, blank)));
    text = blank == std::string_view::npos ? std::string_view() : Trim(text.substr(blank));
  }
}

bool CssBlockHeader::ConditionIsMet() const { return condition.empty() || Conditions::IsSet(condition); }

}  // namespace ui
