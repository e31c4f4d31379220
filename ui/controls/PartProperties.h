#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

// How the parts of a control look, as properties of the control.
namespace ui {

// For a control with a caption, which it names by `ui::Label& Caption() const`.
template <class T>
class CaptionProperties {
 public:
  std::string TextStyleName() const { return Part().TextStyleName(); }
  void SetTextStyleName(std::string value) { Part().SetTextStyleName(value); }
  UiColor TextColor() const { return Part().Color(); }
  void SetTextColor(UiColor value) { Part().SetColor(value); }
  Alignment TextAlignment() const { return Part().TextAlignment(); }
  void SetTextAlignment(Alignment value) { Part().SetTextAlignment(value); }
  const std::string& Font() const { return Part().Font(); }
  void SetFont(std::string value) { Part().SetFont(std::move(value)); }
  int FontSize() const { return Part().FontSize(); }
  void SetFontSize(int value) { Part().SetFontSize(value); }
  ui::FontStyle FontStyle() const { return Part().FontStyle(); }
  void SetFontStyle(ui::FontStyle value) { Part().SetFontStyle(value); }
  ui::TextEffect TextEffect() const { return Part().TextEffect(); }
  void SetTextEffect(ui::TextEffect value) { Part().SetTextEffect(value); }
  UiColor EffectColor() const { return Part().EffectColor(); }
  void SetEffectColor(UiColor value) { Part().SetEffectColor(value); }
  UiVector2 EffectDistance() const { return Part().EffectDistance(); }
  void SetEffectDistance(UiVector2 value) { Part().SetEffectDistance(value); }

 protected:
  static void DescribeCaption(base::Description<T>& type) {
    type.template Property<&T::TextStyleName, &T::SetTextStyleName>("TextStyleName");
    type.template Property<&T::TextColor, &T::SetTextColor>("TextColor");
    type.template Property<&T::TextAlignment, &T::SetTextAlignment>("TextAlignment");
    type.template Property<&T::Font, &T::SetFont>("Font");
    type.template Property<&T::FontSize, &T::SetFontSize>("FontSize");
    type.template Property<&T::FontStyle, &T::SetFontStyle>("FontStyle");
    type.template Property<&T::TextEffect, &T::SetTextEffect>("TextEffect");
    type.template Property<&T::EffectColor, &T::SetEffectColor>("EffectColor");
    type.template Property<&T::EffectDistance, &T::SetEffectDistance>("EffectDistance");
  }

 private:
  Label& Part() const { return static_cast<const T*>(this)->Caption(); }
};

// For a control with a background, which it names by `Image& Background() const`.
template <class T>
class BackgroundProperties {
 public:
  const std::string& BackgroundSource() const { return Part().Source(); }
  void SetBackgroundSource(std::string value) { Part().SetSource(std::move(value)); }
  const std::string& BackgroundPreferredAtlasName() const { return Part().PreferredAtlasName(); }
  void SetBackgroundPreferredAtlasName(std::string value) { Part().SetPreferredAtlasName(std::move(value)); }
  UiColor BackgroundColor() const { return Part().Color(); }
  void SetBackgroundColor(UiColor value) { Part().SetColor(value); }
  FlipDirection BackgroundFlipDirection() const { return Part().FlipDirection(); }
  void SetBackgroundFlipDirection(FlipDirection value) { Part().SetFlipDirection(value); }
  Alignment BackgroundAlignment() const { return Part().ImageAlignment(); }
  void SetBackgroundAlignment(Alignment value) { Part().SetImageAlignment(value); }

 protected:
  static void DescribeBackground(base::Description<T>& type) {
    type.template Property<&T::BackgroundSource, &T::SetBackgroundSource>("BackgroundSource");
    type.template Property<&T::BackgroundPreferredAtlasName, &T::SetBackgroundPreferredAtlasName>(
        "BackgroundPreferredAtlasName");
    type.template Property<&T::BackgroundColor, &T::SetBackgroundColor>("BackgroundColor");
    type.template Property<&T::BackgroundFlipDirection, &T::SetBackgroundFlipDirection>("BackgroundFlipDirection");
    type.template Property<&T::BackgroundAlignment, &T::SetBackgroundAlignment>("BackgroundAlignment");
  }

 private:
  Image& Part() const { return static_cast<const T*>(this)->Background(); }
};

// Any other property of a part, for skins and styles; code sets it on the part itself.
//
//   PartProperty<&CheckBox::CheckBoxImage, &Image::Color, &Image::SetColor>(type, "ImageColor");
template <auto Part, auto Getter, auto Setter, class T>
void PartProperty(base::Description<T>& type, std::string_view name) {
  type.template Property<[](const T& owner) { return std::invoke(Getter, std::invoke(Part, owner)); },
                         [](T& owner, const auto& value) { std::invoke(Setter, std::invoke(Part, owner), value); }>(
      name);
}

}  // namespace ui
