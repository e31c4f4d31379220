#pragma once

#include <initializer_list>
#include <span>

#include "ui/skins/Skins.h"
#include "ui/tree/Control.h"

// For controls of the framework that make their parts themselves:
//
//   type.Name("Button").Base<Control>();
//   PartsBy<&Button::CreateParts>(type);
//
//   void Button::CreateParts() {
//     background = AddPart<Image>(*this, "Background");
namespace ui {

template <class T, auto CreateParts>
class PartsSkin : public ControlSkin<T> {
 public:
  explicit PartsSkin(std::span<const CssBlock> styles) {
    for (const CssBlock& block : styles) this->css.Add(block);
  }

 protected:
  void ApplyTo(T& control) const override { (control.*CreateParts)(); }
};

// The member function is the skin of the class, together with the styles.
template <auto CreateParts, class T>
void PartsBy(base::Description<T>&, std::initializer_list<CssBlock> styles = {}) {
  ClassParts().Add(typeid(T), std::make_shared<PartsSkin<T, CreateParts>>(styles));
}

// Makes a part of the owner, in the owner itself or in another part of it.
template <class T>
std::shared_ptr<T> AddPart(Control& owner, Control& parent, std::string id) {
  auto part = parent.AddChild<T>();
  part->SetId(std::move(id));
  owner.MarkAsXmlChild(*part);
  return part;
}
template <class T>
std::shared_ptr<T> AddPart(Control& owner, std::string id) {
  return AddPart<T>(owner, owner, std::move(id));
}

}  // namespace ui
