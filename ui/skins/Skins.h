#pragma once

#include <memory>
#include <typeindex>
#include <unordered_map>

#include "base/Checked.h"
#include "base/Describe.h"
#include "ui/style/CssFile.h"

// A skin builds what a control of one class holds, sets its properties, and has the styles that belong to it.
namespace ui {

class Control;

class IControlSkin {
 public:
  virtual ~IControlSkin() = default;
  virtual void ApplyTo(Control& control) const = 0;  // throws for a control of another class
  virtual const CssFile& Css() const = 0;
};

// For skins written in C++.
template <class T>
class ControlSkin : public IControlSkin {
 public:
  void ApplyTo(Control& control) const final { ApplyTo(base::Deref(base::Cast<T>(&control))); }
  const CssFile& Css() const override { return css; }

 protected:
  virtual void ApplyTo(T& control) const = 0;
  CssFile css;
};

// Skins by class, at most one for each.
class SkinMap {
 public:
  // Throws when there is one already.
  void Add(std::type_index type, std::shared_ptr<const IControlSkin> skin);
  void Add(const base::Type& type, std::shared_ptr<const IControlSkin> skin) { Add(type.id, std::move(skin)); }
  // The one that was there, or none. None as the new one removes it.
  std::shared_ptr<const IControlSkin> Replace(const base::Type& type, std::shared_ptr<const IControlSkin> skin);
  std::shared_ptr<const IControlSkin> Get(const base::Type& type) const;

 private:
  std::unordered_map<std::type_index, std::shared_ptr<const IControlSkin>> skins;
};

// What an application changes about classes: its skins come after those that the classes have themselves, for every
// control of the class or of one derived from it. An application sets its own before its controls are made.
using AppSkin = SkinMap;

// The parts that the framework's controls make by code (ui/skins/ClassParts.h).
SkinMap& ClassParts();
// The skins that the classes have themselves. Start-up fills it. One for a control of the framework is how the game
// dresses it: it finds all parts there.
SkinMap& ClassSkins();

// What the tree asks of the skins: from the lowest base up, the parts of each class, its skin and the current
// application's override for it.
void ApplySkins(Control& control);
void AddSkinStyles(Control& control, CssFile& file);

}  // namespace ui
