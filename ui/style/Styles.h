#pragma once

#include <unordered_map>

#include "ui/style/CssFile.h"

namespace ui {

class Control;

// The sheets of one application: all controls of a class share one, which the first of them generates.
class CssCache {
 public:
  const CssFile& Get(Control& control);
  void Clear() { files.clear(); }  // for skins that changed

 private:
  std::unordered_map<const base::Type*, CssFile> files;
};

struct CssApplicator {
  // Sets what a sheet says about a control and all below it. Blocks for a state wait in the StateAddon of the control
  // that must be in it. An error of a value ends it there.
  static void Apply(Control& control, const CssFile& file);

  // What the properties that a sheet would set are now. Where `output` has a value already, that one stays.
  static void ReadFromControl(Control& control, const CssFile& file, CssFile& output);
};

// What the tree asks of the style sheets. Controls without an application take those of the current one; without any
// there are no styles.
void ApplyClassStyles(Control& control);               // the sheet of its class, to it and what it holds
void ApplyStylesTo(Control& control, Control& owner);  // the sheet of the owner's class, to another control

}  // namespace ui
