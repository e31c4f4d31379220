#pragma once

#include <map>
#include <memory>
#include <string>

#include "base/Type.h"

namespace ui {

// For tools that make skins out of drawn designs: of which class the controls are that they make, by what was drawn.
// The game itself only holds them.
class XdImportSettings {
 public:
  std::map<std::string, std::string> baseTypeOverride;

  virtual ~XdImportSettings() = default;

  // Replaces those that were there. None installs empty ones.
  static void Init(std::shared_ptr<XdImportSettings> instance);
  static const std::shared_ptr<XdImportSettings>& Instance();  // none before the first Init
};

// The game's.
class XdImportSettingsVesk : public XdImportSettings {};

// For such tools: a control of a skin by its class.
struct XmlControlInfo {
  explicit XmlControlInfo(const base::Type& type) : type(&type) {}
  const base::Type* type;
};

}  // namespace ui
