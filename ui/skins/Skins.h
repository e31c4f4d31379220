#pragma once

// What the tree asks of the skins.
namespace ui {

class Control;
class CssFile;

// Fills a new control with what the skins of its classes say, from the lowest base up; after each of them comes the
// application's override for that class.
void ApplySkins(Control& control);
void AddSkinStyles(Control& control, CssFile& file);  // in the same order

}  // namespace ui
