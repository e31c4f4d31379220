#pragma once

#include "ui/controls/Button.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A tile that fills the middle of a screen. Derived ones put their controls into its content holder.
class EmptyHeroTile : public ui::ListItem {
 public:
  static void Describe(base::Description<EmptyHeroTile>& type);

  ui::Image& BackgroundImage() const { return *backgroundImage; }
  ui::Group& ContentHolder() const { return *contentHolder; }

 private:
  std::shared_ptr<ui::Image> backgroundImage;
  std::shared_ptr<ui::Group> contentHolder;
};

// With three lines of text and a button, which its owner fills.
class HeroTile : public EmptyHeroTile {
 public:
  static void Describe(base::Description<HeroTile>& type);

  ui::Label& AboveTitleLabel() const { return *aboveTitleLabel; }
  ui::Label& TitleLabel() const { return *titleLabel; }
  ui::Label& SubtitleLabel() const { return *subtitleLabel; }
  ui::Button& ActionButton() const { return *actionButton; }

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Group> heroTileInfo;
  std::shared_ptr<ui::Label> aboveTitleLabel, titleLabel, subtitleLabel;
  std::shared_ptr<ui::Button> actionButton;
};

}  // namespace screens
