#pragma once

#include "screens/popups/TellmarBlurFullscreenPopup.h"
#include "ui/lists/ListControl.h"

namespace screens {

struct FeedbackRatingItemData {
  int32_t rating = 0;       // 1 to 5
  std::string description;  // below it, or nothing
};
void Describe(base::Description<FeedbackRatingItemData>& type);

// An answer to choose.
class FeedbackRatingItem : public ui::ListItem {
 public:
  static void Describe(base::Description<FeedbackRatingItem>& type);

  ui::UiColor SelectedFontColor, DeselectedFontColor;

  void Select() override;
  void Deselect() override;

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  void Show(bool isChosen);

  std::shared_ptr<ui::Image> square;
  std::shared_ptr<ui::Label> ratingLabel, descriptionLabel;
};

enum class FeedbackType : int32_t { Exciting, Boring, Frustrated };

// A question with its answers from 1 to 5.
class FeedbackControl : public ui::Control {
 public:
  static void Describe(base::Description<FeedbackControl>& type);

  void SetQuestion(FeedbackType feedbackType);
  int32_t GetFeedback() const { return ratings->SelectedIndex() + 1; }  // 0 without an answer

 protected:
  void OnStartInIsolationMode() override;

 private:
  std::shared_ptr<ui::Label> titleLabel;
  std::shared_ptr<ui::ListControl> ratings;
};

// How the match was. The answers go to the analytics, also when there are none.
class UserTestFeedbackPopup : public TellmarBlurFullscreenPopup {
 public:
  static void Describe(base::Description<UserTestFeedbackPopup>& type);

 protected:
  void OnStart() override;
  void OnStartInRuntime() override;

 private:
  void OnClose();

  std::shared_ptr<FeedbackControl> excitingFeedbackControl, boredFeedbackControl, frustratedFeedbackControl;
};

}  // namespace screens
