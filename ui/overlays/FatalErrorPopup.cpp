#include "ui/overlays/FatalErrorPopup.h"

#include "ui/overlays/Toaster.h"
#include "ui/skins/ClassParts.h"
#include "ui/tree/Application.h"

namespace ui {

void FatalErrorPopup::Describe(base::Description<FatalErrorPopup>& type) {
  type.Name("FatalErrorPopup").Base<Popup>();
  PartsBy<&FatalErrorPopup::CreateParts>(type);
}

void FatalErrorPopup::CreateParts() {
  Content().SetHeight(Percents(100));
  GetOrCreateContainerSettings<LinearContainerSettings>(Content()).SetGap(ScaledPixels(20));

  const auto view = AddPart<ScrollView>(*this, Content(), "");
  view->SetVerticalScrollBarTickness(ScaledPixels(10));
  view->SetHorizontalScrollBarTickness(ScaledPixels(10));
  view->SetHeight({});
  view->SetDragDirection(OrientationFlags::Both);
  view->SetHasSpring(false);
  Group& holder = view->ContentHolder();
  holder.SetLayout(Layouts::Vertical);
  GetOrCreateContainerSettings<LinearContainerSettings>(holder).SetAlignment(Alignment::TopLeft);
  const auto atCorner = std::make_shared<AlignmentItemSettings>();
  atCorner->SetLeft(ScaledPixels(0));
  atCorner->SetTop(ScaledPixels(0));
  holder.SetItemSettings(atCorner);
  errorLabel = AddPart<Label>(*this, holder, "ErrorLabel");
  errorLabel->Resize(TextSize(), TextSize());
  errorLabel->SetText("Error: ");
  errorLabel->SetFontSize(30);
  errorLabel->SetTruncate(false);

  const auto row = AddPart<Group>(*this, Content(), "HGroup");
  row->SetLayout(Layouts::Horizontal);
  row->SetHeight(AutoSize());
  GetOrCreateContainerSettings<LinearContainerSettings>(*row).SetAlignment(Alignment::MiddleCenter);
  okButton = AddPart<Button>(*this, *row, "OkButton");
  okButton->Resize(ScaledPixels(200), ScaledPixels(50));
  okButton->SetText("OK");
  okButton->SetFontSize(30);

  SetTitle("Fatal Error");
  Resize(Percents(70), Percents(70));
}

void FatalErrorPopup::OnConstructed() {
  Popup::OnConstructed();
  okButton->Click() += {this, &FatalErrorPopup::Close};
}

void FatalErrorPopup::Init(const std::string& message, const std::string& title) {
  SetTitle(title);
  errorLabel->SetText(message);
  Application* app = Application::CurrentApp();
  if (!app || !Application::IsInPlayMode()) return;
  app->Infrastructure()->SetClipboard(message);
  app->Toaster().Show("Message copied to clipboard!");
}

std::shared_ptr<Control> FatalErrorPopup::Open(Application& app, const std::string& message, const std::string& title) {
  const CurrentAppScope scope(app);
  const auto popup = Create<FatalErrorPopup>();
  popup->Init(message, title);
  return app.Popups().Open(popup);
}

}  // namespace ui
