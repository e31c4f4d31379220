#pragma once

#include <map>
#include <set>

#include "ui/skins/XmlSkin.h"
#include "ui/tree/Control.h"

namespace screens {

// Which controls a control has inside, by their ids, and for which classes of controls it has styles, so that skins may
// name them.
class KnownParts {
 public:
  using Skins = std::map<const base::Type*, ui::RootXmlControl>;

  using Types = std::set<const base::Type*>;

  // The framework's classes can live without a game. Those whose skins are wrong may have anything.
  KnownParts(const Skins& skins, Types framework, Types wrong);

  // Throws a SkinException for all that the skin of a class names and that isn't there, or is of another class.
  void Check(const base::Type& type) const;

 private:
  class SkinCheck;

  bool Has(const base::Type& type, const std::string& id, const base::Type& wanted) const;
  bool HasBelow(const ui::XmlControl& element, const std::string& id, const base::Type& wanted) const;
  bool Makes(const base::Type& type, const base::Type& made, Types seen = {}) const;
  bool MakesBelow(const ui::XmlControl& element, const base::Type& made, const Types& seen = {}) const;
  bool HasStyles(const base::Type& type, const std::string& cssClass) const;
  bool IsMadeByCode(const base::Type& type, const std::string& id, const base::Type& wanted) const;

  const Skins& skins;
  const Types framework;
  Types wrong;  // also those that would hold themselves
  mutable std::map<const base::Type*, std::shared_ptr<ui::Control>> samples;
};

}  // namespace screens
