/*
 * Finds the skins for a control's class and applies them, or gathers their styles. Two global maps
 * hold skins by class, and the current application may add its own. SkinsOf puts the list together
 * once per class and keeps it; Add and Replace drop all lists, not just the one of their type, as
 * a list also holds the skins of base classes.
 */
#include "ui/skins/Skins.h"

#include "ui/tree/Application.h"

namespace ui {
namespace {

using Skins = std::vector<std::shared_ptr<const IControlSkin>>;

// Base classes come first, so the skins of a derived class run last. For B derived from A, the
// order is A's part, skin and override, then B's three. NeedsSkin asks for a skin of the class
// itself: the size is taken behind the recursion, so those of A don't count for B.
void Collect(const base::Type& type, const AppSkin* overrides, Skins& skins) {
  if (type.base) Collect(type.base(), overrides, skins);
  const size_t before = skins.size();
  const auto changes = overrides ? overrides->Get(type) : nullptr;
  for (const auto& skin : {ClassParts().Get(type), ClassSkins().Get(type), changes})
    if (skin) skins.push_back(skin);
  if (skins.size() == before && type.HasMark(NeedsSkin))
    throw base::InvalidOperationException(type.name + " has no skin");
}

// Every control that is made asks for those of its class, so they are kept until a map changes.
struct Known {
  const AppSkin* overrides = nullptr;
  std::unordered_map<const base::Type*, std::shared_ptr<const Skins>> ofTypes;
};
Known& TheKnown() {
  static Known known;
  return known;
}

std::shared_ptr<const Skins> SkinsOf(const base::Type& type, const AppSkin* overrides) {
  Known& known = TheKnown();
  // The lists hold for one AppSkin only, so another one drops them all.
  if (std::exchange(known.overrides, overrides) != overrides) known.ofTypes.clear();
  const auto found = known.ofTypes.find(&type);
  if (found != known.ofTypes.end()) return found->second;
  Skins skins;
  Collect(type, overrides, skins);
  return known.ofTypes[&type] = std::make_shared<const Skins>(std::move(skins));
}

std::shared_ptr<const AppSkin> CurrentOverrides() {
  Application* app = Application::CurrentApp();
  return app ? app->AppSkin() : nullptr;
}

}  // namespace

void SkinMap::Add(std::type_index type, std::shared_ptr<const IControlSkin> skin) {
  TheKnown().ofTypes.clear();
  if (!skins.emplace(type, std::move(skin)).second)
    throw base::ArgumentException("There is already a skin for " + base::ShortName(type));
}

std::shared_ptr<const IControlSkin> SkinMap::Replace(const base::Type& type, std::shared_ptr<const IControlSkin> skin) {
  TheKnown().ofTypes.clear();
  auto old = Get(type);
  if (skin)
    skins[type.id] = std::move(skin);
  else
    skins.erase(type.id);
  return old;
}

std::shared_ptr<const IControlSkin> SkinMap::Get(const base::Type& type) const {
  const auto found = skins.find(type.id);
  return found == skins.end() ? nullptr : found->second;
}

SkinMap& ClassParts() {
  static SkinMap parts;
  return parts;
}

SkinMap& ClassSkins() {
  static SkinMap skins;
  return skins;
}

void ApplySkins(Control& control) {
  // The shared pointer keeps the list alive while its skins run, even if the map is cleared
  // meanwhile.
  const auto skins = SkinsOf(control.GetType(), CurrentOverrides().get());
  for (const auto& skin : *skins) skin->ApplyTo(control);
}

void AddSkinStyles(Control& control, CssFile& file) {
  const auto skins = SkinsOf(control.GetType(), CurrentOverrides().get());
  for (const auto& skin : *skins) file.Add(skin->Css());
}

}  // namespace ui
