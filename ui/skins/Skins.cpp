#include "ui/skins/Skins.h"

#include "ui/tree/Application.h"

namespace ui {
namespace {

template <class Use>
void ForEachSkin(const base::Type& type, const AppSkin* overrides, const Use& use) {
  if (type.base) ForEachSkin(type.base(), overrides, use);
  const auto changes = overrides ? overrides->Get(type) : nullptr;
  bool hasSkin = false;
  for (const auto& skin : {ClassParts().Get(type), ClassSkins().Get(type), changes}) {
    if (!skin) continue;
    use(*skin);
    hasSkin = true;
  }
  if (!hasSkin && type.HasMark(NeedsSkin)) throw base::InvalidOperationException(type.name + " has no skin");
}

std::shared_ptr<const AppSkin> CurrentOverrides() {
  Application* app = Application::CurrentApp();
  return app ? app->AppSkin() : nullptr;
}

}  // namespace

void SkinMap::Add(std::type_index type, std::shared_ptr<const IControlSkin> skin) {
  if (!skins.emplace(type, std::move(skin)).second)
    throw base::ArgumentException("There is already a skin for " + base::ShortName(type));
}

std::shared_ptr<const IControlSkin> SkinMap::Replace(const base::Type& type, std::shared_ptr<const IControlSkin> skin) {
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
  ForEachSkin(control.GetType(), CurrentOverrides().get(), [&](const IControlSkin& skin) { skin.ApplyTo(control); });
}

void AddSkinStyles(Control& control, CssFile& file) {
  ForEachSkin(control.GetType(), CurrentOverrides().get(), [&](const IControlSkin& skin) { file.Add(skin.Css()); });
}

}  // namespace ui
