#pragma once

#include "ui/controls/Button.h"
#include "ui/controls/ProgressImage.h"
#include "ui/lists/ListItem.h"

namespace screens {

// The game's call to action: yellow, with an arrow behind its words.
class YellowButton : public ui::Button {
 public:
  static void Describe(base::Description<YellowButton>& type);

  ui::Image& RightIcon() const { return *rightIcon; }

 private:
  std::shared_ptr<ui::Image> rightIcon;
};

// A dot for each page, larger and filled where the user is.
class DotListItem : public ui::ListItem {
 public:
  static void Describe(base::Description<DotListItem>& type);

  std::string SelectedImageSource, DeselectedImageSource;
  float SelectedScale = 1, DeselectedScale = 1;

  void Select() override;
  void Deselect() override;

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> image;
};

// A strip for what belongs together. Skins fill it.
class SmallTile : public ui::Control {
 public:
  static void Describe(base::Description<SmallTile>& type) { type.Name("SmallTile").Base<Control>(); }
};

// A clock that empties, and the time that is left in words.
//
//   timer->SetTime(0.25f, "3H 15M");
class Timer : public ui::Control {
 public:
  static void Describe(base::Description<Timer>& type);

  void SetTime(float progress, const std::string& time);  // from 0, where it is full, to 1

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::ProgressImage> timeProgress;
  std::shared_ptr<ui::Label> timeLabel;
};

// Room between the rows of a list. Its data says how much:
//
//   instantiator->Map<ListItemGap::DummyData, ListItemGap>();
class ListItemGap : public ui::ListItem {
 public:
  struct DummyData {
    static void Describe(base::Description<DummyData>& type);
    ui::UiDimension Height;
  };

  static void Describe(base::Description<ListItemGap>& type);

 protected:
  void OnDataChanged() override;
};

}  // namespace screens
