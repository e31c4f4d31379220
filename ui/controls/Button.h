#pragma once

#include "ui/controls/DataControl.h"
#include "ui/controls/PartProperties.h"

namespace ui {

struct ButtonData {
  std::string text, iconSource;
};
void Describe(base::Description<ButtonData>& type);

// Something to click: a rounded background, and on it an icon and a caption in a row, each of which shows once it has
// something to show. Enter and Space click it while it has the focus.
//
//   button->SetText("OK");
//   button->Click() += {this, &Shop::OnOk};
class Button : public Control,
               public IDataControl,
               public CaptionProperties<Button>,
               public BackgroundProperties<Button> {
 public:
  static void Describe(base::Description<Button>& type);

  Image& Background() const { return *background; }
  Image& Icon() const { return *icon; }
  ui::Label& Label() const { return *label; }
  ui::Label& Caption() const { return *label; }

  // They show or hide the caption or the icon.
  const std::string& Text() const { return label->Text(); }
  void SetText(std::string value);
  const std::string& Key() const { return label->Key(); }
  void SetKey(std::string value);
  const std::string& IconSource() const { return icon->Source(); }
  void SetIconSource(std::string value);

  // A text, a ButtonData or anything with a text form: the caption, which doesn't show by that alone.
  base::Value Data() const override { return data; }
  void SetData(base::Value value) override;

  bool RichTextEnabled() const { return label->RichTextEnabled(); }
  void SetRichTextEnabled(bool value) { label->SetRichTextEnabled(value); }
  const std::string& IconPreferredAtlasName() const { return icon->PreferredAtlasName(); }
  void SetIconPreferredAtlasName(std::string value) { icon->SetPreferredAtlasName(std::move(value)); }
  UiColor IconColor() const { return icon->Color(); }
  void SetIconColor(UiColor value) { icon->SetColor(value); }
  FlipDirection IconFlipDirection() const { return icon->FlipDirection(); }
  void SetIconFlipDirection(FlipDirection value) { icon->SetFlipDirection(value); }
  Alignment IconAlignment() const { return icon->ImageAlignment(); }
  void SetIconAlignment(Alignment value) { icon->SetImageAlignment(value); }
  const UiDimension& IconWidth() const { return icon->Width(); }
  void SetIconWidth(const UiDimension& value) { icon->SetWidth(value); }
  const UiDimension& IconHeight() const { return icon->Height(); }
  void SetIconHeight(const UiDimension& value) { icon->SetHeight(value); }

  // Styles set "Text" and "IconSource" without showing or hiding the part.
  void ApplyCss(std::string_view key, const base::Value& value) override;

 protected:
  void CreateParts();
  void OnConstructed();
  virtual void OnDataChanged();

 private:
  void OnKeyDown(EventArgument& argument);

  std::shared_ptr<Image> background, icon;
  std::shared_ptr<ui::Label> label;
  base::Value data;
};

// The left click that a key makes when it is pressed on a control: Enter and Space. Others do nothing.
void ClickByKey(Control& control, EventArgument& keyDown);

}  // namespace ui
