/*
 * Loads the text styles from a JSON resource on first demand and shares them as read-only objects.
 * All fills the one list held by Loaded, Find searches it by name, and Clear drops it so that the
 * next request loads again.
 */
#include "ui/controls/TextStyle.h"

#include "base/Text.h"
#include "core/QvLog.h"
#include "core/helpers/ListExtensions.h"
#include "core/json/JsonMapper.h"
#include "platform/storage/Assets.h"
#include "ui/tree/Application.h"

namespace ui {
namespace {

std::shared_ptr<const TextStyles::List>& Loaded() {
  static std::shared_ptr<const TextStyles::List> styles;
  return styles;
}

void Load() {
  try {
    const auto text = platform::Resources().FindText("UI/TextStyles.json");
    // A missing or blank file is no error; the empty list that All has stored stays in place.
    if (!text || base::Trim(*text).empty()) return;
    const auto list = std::make_shared<TextStyles::List>();
    for (auto& style : core::JsonMapper::ToObject<std::vector<TextStyle>>(*text))
      list->push_back(std::make_shared<TextStyle>(std::move(style)));
    // Stored only when everything has been parsed, so a failure halfway leaves no partial list.
    Loaded() = list;
  } catch (...) {
    core::QvLog::FatalError("Failed parsing TextStyles.json", base::Exception::Current());
  }
}

}  // namespace

void Describe(base::Description<TextStyle>& type) {
  type.Name("TextStyle").Field<&TextStyle::name>("Name").Field<&TextStyle::font>("Font");
  type.Field<&TextStyle::fontSize>("FontSize").Field<&TextStyle::fontStyle>("FontStyle");
  type.Field<&TextStyle::fontColor>("FontColor").Field<&TextStyle::textEffect>("TextEffect");
  type.Field<&TextStyle::effectColor>("EffectColor").Field<&TextStyle::effectDistance>("EffectDistance");
}

// The reference doesn't keep the list alive and must not be held across Clear; a style from Find
// does stay alive.
const TextStyles::List& TextStyles::All() {
  static const List Empty;
  if (!Loaded() && !Application::CurrentApp()) return Empty;  // too early to know
  if (!Loaded()) {
    Loaded() = std::make_shared<List>();  // first, because the report may open a popup whose labels have a style
    Load();
  }
  return *Loaded();
}

std::shared_ptr<const TextStyle> TextStyles::Find(std::string_view name) {
  return core::Find(All(), [&](const auto& style) { return style->name == name; });
}

void TextStyles::Clear() { Loaded() = nullptr; }

}  // namespace ui
