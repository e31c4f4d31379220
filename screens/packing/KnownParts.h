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

  using Types = std::set<const base::Type*>;

  // The framework's classes can live without a game. Those whose skins are wrong may have anything.
  KnownParts(const Skins& skins, Types framework, Types wrong)
      : skins(skins), framework(std::move(framework)), wrong(std::move(wrong)) {}

  // Throws a SkinException for all that the skin of a class names and that isn't there, or is of another class.
  void Check(const base::Type& type) const;

 private:
  class SkinCheck;

  bool Has(const base::Type& type, const std::string& id, const base::Type& wanted) const;
  bool HasBelow(const ui::XmlControl& element, const std::string& id, const base::Type& wanted) const;
  bool IsMadeByCode(const base::Type& type, const std::string& id, const base::Type& wanted) const;

  const Skins& skins;
  const Types framework, wrong;
  mutable std::map<const base::Type*, std::shared_ptr<ui::Control>> samples;
};

}  // namespace screens
