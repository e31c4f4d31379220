#include "screens/packing/KnownParts.h"

#include "core/helpers/StringExtensions.h"
#include "ui/skins/CssParser.h"
#include "ui/skins/SkinProgram.h"

namespace screens {

using ui::XmlControl;

void KnownParts::Check(const base::Type& type) const {
  const ui::RootXmlControl& skin = skins.at(&type);
  CheckReferences(skin, type, skin.filePath);
  for (const ui::XmlStyle& style : skin.styles) CheckStyle(style, type, skin.filePath);
}

void KnownParts::CheckReferences(const XmlControl& element, const base::Type& type, const std::string& file) const {
  for (const XmlControl& child : element.children) {
    const std::string& id = child.id.rawValue;
    if (child.id.isReference && !Has(type, id) && !HasBelow(element, id))
      throw ui::SkinException(file, child.place, type.name + " has no part " + id);
    CheckReferences(child, *base::FindType(child.type.name), file);
  }
}

void KnownParts::CheckStyle(const ui::XmlStyle& style, const base::Type& type, const std::string& file) const {
  for (const ui::RawCssClass& block : ui::CssParser::ParseUnsafe(style.text))
    for (const ui::CssSelector& selector : ui::CssBlockHeader::GetInstance(block.header).Selectors())
      if (selector.Type() == ui::CssSelector::SelectorType::Id && !Has(type, selector.Name()))
        throw ui::SkinException(file, style.PlaceOf(block.at), type.name + " has no part " + selector.Name());
}

bool KnownParts::Has(const base::Type& type, const std::string& id) const {
  const base::FoundMember member = type.Find(id);
  if (member && member.member->type().kind == base::TypeKind::Pointer) return true;
  const auto skin = skins.find(&type);
  if (skin != skins.end() && HasBelow(skin->second, id)) return true;
  const bool isSkinned = std::ranges::any_of(skins, [&](const auto& each) { return type.Is(*each.first); });
  return isSkinned ? Has(type.base(), id) : IsMadeByCode(type, id);
}

bool KnownParts::HasBelow(const XmlControl& element, const std::string& id) const {
  return std::ranges::any_of(element.children, [&](const XmlControl& child) {
    const bool isIt = !child.id.isReference && core::EqualsIgnoreCase(child.id.rawValue, id);
    return isIt || HasBelow(child, id) || Has(*base::FindType(child.type.name), id);
  });
}

// Asks one of them. Those that live only in a game can't be asked, and may have anything.
bool KnownParts::IsMadeByCode(const base::Type& type, const std::string& id) const {
  if (!framework.contains(&type)) return true;
  auto& sample = samples[&type];
  try {
    if (!sample) sample = std::dynamic_pointer_cast<ui::Control>(ui::Create(type));
  } catch (const base::Exception&) {
    return true;
  }
  return sample->GetById(id) != nullptr;
}

}  // namespace screens
