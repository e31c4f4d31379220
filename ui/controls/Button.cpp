/*
 * Assembles a button from a background, an icon and a label, and passes its properties on to them.
 * The parts have to exist before a setter or getter is used, because these reach into them without
 * a check. Texts and icons set through the button's own setters also show or hide their part,
 * while styles go straight to the part. After each layout the label is scaled to the room it has,
 * and key presses are turned into clicks.
 */
#include "ui/controls/Button.h"

#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {

namespace {

// Words that are longer in some language than their button is wide become smaller.
void FitLabel(const Button& button, Label& label) {
  // With an inner width of 200 and a visible icon of 40 the room is 160, so a label 200 wide is
  // scaled to 0.8. An excess of up to one unit is let through. Without any room the scale stays 1,
  // as it would otherwise be zero or negative. Setting 1 when the label fits also gives a
  // shortened text its full size back.
  float room = button.InnerBounds().width;
  if (button.Icon().Visible()) room -= button.Icon().Size().width;
  const float width = label.Size().width;
  label.SetUniformScale(room > 0 && width > room + 1 ? room / width : 1);
}

}  // namespace

void Describe(base::Description<ButtonData>& type) {
  type.Name("ButtonData").Field<&ButtonData::text>("Text").Field<&ButtonData::iconSource>("IconSource");
}

void Button::Describe(base::Description<Button>& type) {
  type.Name("Button").Base<Control>();
  PartsBy<&Button::CreateParts>(type);
  type.Property<&Button::Text, &Button::SetText>("Text").Property<&Button::Key, &Button::SetKey>("Key");
  type.Property<&Button::IconSource, &Button::SetIconSource>("IconSource");
  type.Property<&Button::Data, &Button::SetData>("Data");

  type.Property<&Button::RichTextEnabled, &Button::SetRichTextEnabled>("RichTextEnabled");
  DescribeCaption(type);
  DescribeBackground(type);
  type.Property<&Button::BackgroundFlipDirection, &Button::SetBackgroundFlipDirection>("FlipDirection");  // of styles

  type.Property<&Button::IconPreferredAtlasName, &Button::SetIconPreferredAtlasName>("IconPreferredAtlasName");
  type.Property<&Button::IconColor, &Button::SetIconColor>("IconColor");
  type.Property<&Button::IconFlipDirection, &Button::SetIconFlipDirection>("IconFlipDirection");
  type.Property<&Button::IconAlignment, &Button::SetIconAlignment>("IconAlignment");
  type.Property<&Button::IconWidth, &Button::SetIconWidth>("IconWidth");
  type.Property<&Button::IconHeight, &Button::SetIconHeight>("IconHeight");
}

void Button::CreateParts() {
  SetLayout(Layouts::Horizontal);
  SetPaddings(ScaledPixels(5));
  auto& row = GetOrCreateContainerSettings<LinearContainerSettings>(*this);
  row.SetGap(ScaledPixels(10));
  row.SetAlignment(Alignment::MiddleCenter);
  SetFocusable(true);

  background = AddPart<Image>(*this, "Background");
  background->SetSource("PirrelUi/Images/RoundRect.png");
  // Keeps the background behind the icon and the label, while the override on the next line takes
  // it out of their row.
  background->SetZIndex(-1);
  background->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  background->SetClickable(false);

  icon = AddPart<Image>(*this, "Icon");
  // Hidden and without a place in the row until SetIconSource gets a path. The picture set below
  // goes directly to the part, so it doesn't make the icon appear.
  icon->SetVisibleAndIncludeInLayout(false);
  icon->Resize(AspectRatio(1), Percents(80));
  icon->SetClickable(false);
  icon->SetImageAlignment(Alignment::MiddleCenter);
  icon->SetSource("PirrelUi/Images/Rect-Cross.png");

  label = AddPart<ui::Label>(*this, "Label");
  label->SetVisibleAndIncludeInLayout(false);
  label->SetTextAlignment(Alignment::MiddleCenter);
  // FitLabel scales around this point, so a smaller caption stays centred.
  label->SetCustomPivotPoint({0.5f, 0.5f});
  label->SetClickable(false);
}

void Button::OnConstructed() {
  Control::OnConstructed();
  KeyDown() += {this, &Button::OnKeyDown};
  // The sizes that FitLabel compares are known only once the children have been laid out.
  ChildrenLayouted += [this] { FitLabel(*this, *label); };
}

void Button::SetText(std::string value) {
  // Emptiness is checked before the text is moved away, since a moved-from string has no certain
  // content. SetKey and SetIconSource keep the same order.
  label->SetVisibleAndIncludeInLayout(!value.empty());
  label->SetText(std::move(value));
}

void Button::SetKey(std::string value) {
  label->SetVisibleAndIncludeInLayout(!value.empty());
  label->SetKey(std::move(value));
}

void Button::SetIconSource(std::string value) {
  icon->SetVisibleAndIncludeInLayout(!value.empty());
  icon->SetSource(std::move(value));
}

void Button::SetData(base::Value value) {
  data = std::move(value);
  OnDataChanged();
}

void Button::OnDataChanged() {
  if (const auto* button = FindData<ButtonData>(data)) {
    // Goes to the label directly, so its visibility stays as it was, whereas the icon below is
    // shown or hidden by its source.
    label->SetText(button->text);
    SetIconSource(button->iconSource);
    return;
  }
  label->SetText(TextOf(data));
}

void Button::ApplyCss(std::string_view key, const base::Value& value) {
  if (key == "Text") return label->ApplyCss(key, value);
  // The image knows this property as "Source", so the key is changed on the way.
  if (key == "IconSource") return icon->ApplyCss("Source", value);
  Control::ApplyCss(key, value);
}

void Button::OnKeyDown(EventArgument& argument) { ClickByKey(*this, argument); }

void ClickByKey(Control& control, EventArgument& keyDown) {
  const auto& key = KeyboardEvents::Down.GetContext(keyDown);
  if (!IsAnyEnterOrSpace(key.keyCode)) return;
  MouseButtonEventContext click;
  click.button = MouseButton::Left;
  click.keyFlags = key.keyFlags;
  // A click made by a key carries the mouse's current position, wherever that is. Without an
  // application it keeps the default one.
  if (control.App()) click.position = control.App()->InputEventProcessor().CurrentMousePosition();
  control.Dispatch(MouseEvents::Click, click);
}

}  // namespace ui
