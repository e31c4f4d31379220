#pragma once

// What the tree asks of the style sheets.
namespace ui {

class Control;

void ApplyClassStyles(Control& control);               // the sheet of its class, to it and what it holds
void ApplyStylesTo(Control& control, Control& owner);  // the sheet of the owner's class, to another control

}  // namespace ui
