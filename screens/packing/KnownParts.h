#pragma once

#include <map>
#include <set>

#include "ui/skins/XmlSkin.h"
#include "ui/tree/Control.h"

namespace screens {

// Which controls a control has inside, by their ids, so that skins and styles may name them.
class KnownParts {
 public:
  using Skins = std::map<const base::Type*, ui::RootXmlControl>;

  // The framework's classes can live without a game.
  KnownParts(const Skins& skins, std::set<const base::Type*> framework)
      : skins(skins), framework(std::move(framework)) {}

  // Throws a SkinException where the skin of a class names what isn't there.
  void Check(const base::Type& type) const;

 private:
  void CheckReferences(const ui::XmlControl& element, const base::Type& type, const std::string& file) const;
  void CheckStyle(const ui::XmlStyle& style, const base::Type& type, const std::string& file) const;
  bool Has(const base::Type& type, const std::string& id) const;
  bool HasBelow(const ui::XmlControl& element, const std::string& id) const;
  bool IsMadeByCode(const base::Type& type, const std::string& id) const;

  const Skins& skins;
  const std::set<const base::Type*> framework;
  mutable std::map<const base::Type*, std::shared_ptr<ui::Control>> samples;
};

}  // namespace screens
