#include "ui/overlays/Popup.h"

#include "ui/input/FocusRegionAddon.h"
#include "ui/skins/ClassParts.h"

namespace ui {

void BackgroundDisabler::Describe(base::Description<BackgroundDisabler>& type) {
  type.Name("BackgroundDisabler").Base<Control>();
  PartsBy<&BackgroundDisabler::CreateParts>(type);
}

void BackgroundDisabler::CreateParts() {
  SetOverrideParentLayout(ParentLayoutOverrideType::FullScreen);
  image = AddPart<ui::Image>(*this, "Image");
  image->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  image->SetColor(UiColor::Black);
  image->SetAlpha(0.7f);
  image->SetVisible(false);
}

void BackgroundDisabler::OnConstructed() {
  Control::OnConstructed();
  Click() += [](EventArgument& argument) { argument.Consume(); };
}

void PopupBase::Describe(base::Description<PopupBase>& type) {
  type.Name("PopupBase").Base<DisplayableControl>();
  PartsBy<&PopupBase::CreateParts>(type);
  type.Field<&PopupBase::CloseOnDisablerClick>("CloseOnDisablerClick");
  type.Field<&PopupBase::TakeKeyboardFocus>("TakeKeyboardFocus");
  type.Property<&PopupBase::IsModal, &PopupBase::SetIsModal>("IsModal");
}

void PopupBase::CreateParts() {
  backgroundDisabler = AddPart<ui::BackgroundDisabler>(*this, "BackgroundDisabler");
  SetLayout(Layouts::Vertical);
  Resize(ScaledPixels(400), ScaledPixels(300));
  SetIsRenderGroup(true);
}

void PopupBase::OnStart() {
  DisplayableControl::OnStart();
  if (TakeKeyboardFocus) AddComponentOnce<FocusRegionAddon>();
  backgroundDisabler->MouseRelease() += {this, &PopupBase::OnDisablerReleased};
}

void PopupBase::OnDisablerReleased(EventArgument& argument) {
  const auto* release = dynamic_cast<MouseButtonEventContext*>(argument.Context());
  if (!CloseOnDisablerClick || !release || release->button != MouseButton::Left) return;
  argument.Consume();
  Close();
}

void Popup::Describe(base::Description<Popup>& type) {
  type.Name("Popup").Base<PopupBase>();
  PartsBy<&Popup::CreateParts>(type);
  type.Property<&Popup::Title, &Popup::SetTitle>("Title").Property<&Popup::TitleKey, &Popup::SetTitleKey>("TitleKey");
  type.Property<&Popup::ShowHeader, &Popup::SetShowHeader>("ShowHeader");
  type.Property<&Popup::ShowFooter, &Popup::SetShowFooter>("ShowFooter");
}

void Popup::CreateParts() {
  contentBackground = AddPart<Image>(*this, "ContentBackground");
  contentBackground->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  CreateHeader();

  content = AddPart<Group>(*this, "Content");
  content->SetLayout(Layouts::Vertical);
  content->SetPaddings(ScaledPixels(10));
  content->Resize(Percents(100), AutoSize());

  footer = AddPart<Group>(*this, "Footer");
  footer->Resize(Percents(100), ScaledPixels(40));
  SetShowFooter(false);

  Resize(ScaledPixels(300), AutoSize());
}

void Popup::CreateHeader() {
  header = AddPart<HorizontalGroup>(*this, "Header");
  header->SetHeight(ScaledPixels(40));
  header->SetPaddings({ScaledPixels(5), ScaledPixels(10)});

  const auto holder = AddPart<Group>(*this, *header, "HeaderBackgroundHolder");
  holder->SetOverrideParentLayout(ParentLayoutOverrideType::FillAll);
  titleBackground = AddPart<Image>(*this, *holder, "TitleBackground");
  titleBackground->SetSource("PirrelUi/Images/RoundRect.png");
  const auto overTheEdges = std::make_shared<AlignmentItemSettings>();
  overTheEdges->SetLeftAndRight(ScaledPixels(-2), ScaledPixels(-2));
  overTheEdges->SetTopAndBottom(ScaledPixels(-2), ScaledPixels(0));
  titleBackground->SetItemSettings(overTheEdges);

  titleLabel = AddPart<Label>(*this, *header, "TitleLabel");
  titleLabel->SetText("Popup");
  titleLabel->SetFontStyle(FontStyle::Bold);
  titleLabel->SetFontSize(26);

  closeButton = AddPart<Button>(*this, *header, "CloseButton");
  closeButton->SetText("X");
  closeButton->Resize(AspectRatio(1), Percents(100));
  closeButton->SetFontSize(26);
  closeButton->SetFontStyle(FontStyle::Bold);
}

void Popup::OnConstructed() {
  PopupBase::OnConstructed();
  closeButton->Click() += {this, &Popup::Close};
  KeyDown() += {this, &Popup::OnKeyDown};
}

void Popup::OnStart() {
  PopupBase::OnStart();
  auto* region = GetComponent<FocusRegionAddon>();
  const Control* first = region ? region->FocusedControl() : nullptr;
  if (region && (!first || first == closeButton.get())) region->FocusNext();  // nobody opens it to close it
}

void Popup::OnSizeChanged() {
  PopupBase::OnSizeChanged();
  if (content) content->SetHeight(IsAuto(Height()) ? UiDimension(AutoSize()) : UiDimension(Relative(1)));
}

void Popup::OnKeyDown(EventArgument& argument) {
  if (KeyboardEvents::Down.GetContext(argument).keyCode != KeyCode::Escape) return;
  argument.Consume();
  Close();
}

}  // namespace ui
