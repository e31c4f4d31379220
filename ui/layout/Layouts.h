#pragma once

#include <array>
#include <span>
#include <string_view>

#include "ui/layout/ControlSettings.h"
#include "ui/layout/ILayoutItem.h"

namespace ui {

// Places and sizes the children of a container inside its inner bounds. Layouts hold nothing of a container, so all
// containers share them; what differs lies in the settings. A child that overrides its parent's layout is placed by
// the layout that it names, alone, and the container's layout leaves it out.
class ILayout {
 public:
  virtual ~ILayout() = default;

  virtual std::string_view Name() const = 0;  // of its class
  virtual const ControlContainerSettings* DefaultContainerSettings() const { return nullptr; }
  virtual void Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                          const UiBounds& innerBounds) const = 0;
  // Whether it places each child on its own, so that children lie above each other.
  virtual bool IsSingleItemLayout() const { return false; }
};

// A layout that a child may ask for instead of its parent's.
class ISingleItemLayout : public ILayout {
 public:
  virtual void RepositionSingle(ILayoutItem& item, const UiBounds& bounds) const = 0;
  void Reposition(std::span<ILayoutItem* const> children, const ControlContainerSettings* settings,
                  const UiBounds& innerBounds) const override;
  bool IsSingleItemLayout() const override { return true; }
};

class FullScreenLayout;

// The one instance of each layout, and their names in skins.
struct Layouts {
  static const ISingleItemLayout* const NoLayout;   // explicit sizes, positions left alone
  static const ISingleItemLayout* const Alignment;  // by AlignmentItemSettings; without them children fill the bounds
  static const ILayout* const Grid;                 // by GridContainerSettings and GridItemSettings
  static const ILayout* const Horizontal;           // a row, by LinearContainerSettings
  static const ILayout* const Vertical;             // a column, by LinearContainerSettings
  static const ILayout* const AspectRatio;          // as large as a child's ratio allows
  static const FullScreenLayout* const FullScreen;  // over the whole UI, wherever the parent is
  static const ISingleItemLayout* const FillAll;    // over the whole parent, paddings too

  // "NoLayout", "Alignment", "Grid", "Horizontal", "Vertical", "AspectRatio". Get throws for other names, GetName is
  // empty for other layouts.
  static const std::array<std::string_view, 6> LayoutNames;
  static const ILayout* Get(std::string_view name);
  static std::string_view GetName(const ILayout* layout);
};

// None for DoNotOverride.
const ISingleItemLayout* ToLayout(ParentLayoutOverrideType type);

// Places an item that overrides its container's layout, which is `current`, and says whether it did.
bool LayoutSpecialIfNeeded(const ILayout& current, ILayoutItem& item, const UiBounds& innerBounds);

}  // namespace ui
