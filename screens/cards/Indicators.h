#pragma once

#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"
#include "ui/motion/AnimationAddon.h"

// Small signs for one fact.
namespace screens {

// A player's rating on the colour of his rarity. Its data is a model::PlayerDataWrapper.
class OvrIndicator : public ui::DataControl {
 public:
  static void Describe(base::Description<OvrIndicator>& type);

  ui::Image& Background() const { return *background; }
  ui::Label& OvrLabel() const { return *ovrLabel; }

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> ovrLabel;
};

// A short text, which its owner sets.
class NationalityIndicator : public ui::Control {
 public:
  static void Describe(base::Description<NationalityIndicator>& type);

  ui::Label& Label() const { return *label; }

 private:
  std::shared_ptr<ui::Label> label;
};

// A dot for a page. Its data is whether that is the current one.
class IndexIndicatorListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<IndexIndicatorListItem>& type);

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> background;
};

// The name over a player on the pitch.
class PlayerLabelWithIcon : public ui::Control {
 public:
  static void Describe(base::Description<PlayerLabelWithIcon>& type);

  void SetName(std::string fullName) { nameLabel->SetText(std::move(fullName)); }
  void ShowOnPosition(ui::UiVector3 position);  // every frame, as he runs
  void HideIndicator();

 protected:
  void OnConstructed();
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> nameLabel;
  bool isShowing = false, isHiding = false;
};

}  // namespace screens
