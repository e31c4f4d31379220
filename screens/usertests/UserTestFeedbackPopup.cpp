/*
 * Asks three questions about a match and passes the answers to the tracking. The popup gives each
 * control its question when it starts; the control turns that into a title and a list of five
 * answers, and each list item draws one of them and whether it is chosen. Nothing is stored on the
 * way: the choice lives in the list, and is read from there when the close button is clicked.
 */
#include "screens/usertests/UserTestFeedbackPopup.h"

#include "content/text/QvLocalization.h"
#include "match/usertests/UserTestTracking.h"
#include "screens/preview/Sample.h"

namespace screens {

using content::QvLocalization;
using match::UserTestTracking;

void Describe(base::Description<FeedbackRatingItemData>& type) {
  type.Name("FeedbackRatingItemData").Field<&FeedbackRatingItemData::rating>("Rating");
  type.Field<&FeedbackRatingItemData::description>("Description");
}

void FeedbackRatingItem::Describe(base::Description<FeedbackRatingItem>& type) {
  using Self = FeedbackRatingItem;
  type.Name("FeedbackRatingItem").Base<ListItem>();
  type.Field<&Self::SelectedFontColor>("SelectedFontColor").Field<&Self::DeselectedFontColor>("DeselectedFontColor");
  ui::SkinParts<&Self::square, &Self::ratingLabel, &Self::descriptionLabel>(type);
}

// Draws the state that the item starts with. From then on Select and Deselect keep the picture in
// step with it.
void FeedbackRatingItem::OnStart() {
  ListItem::OnStart();
  Show(IsSelected());
}

void FeedbackRatingItem::OnStartInIsolationMode() {
  ListItem::OnStartInIsolationMode();
  // Examples are only for an item without data, so that what a list has already set stays.
  if (!Data()) SetData(Sample(std::vector<FeedbackRatingItemData>{{1, "Not at all"}, {3, ""}}));
}

void FeedbackRatingItem::OnDataChanged() {
  ListItem::OnDataChanged();
  const auto& answer = ui::GetData<FeedbackRatingItemData>(Data());
  ratingLabel->SetText(std::to_string(answer.rating));
  descriptionLabel->SetText(answer.description);
}

void FeedbackRatingItem::Select() {
  ListItem::Select();
  Show(true);
}

void FeedbackRatingItem::Deselect() {
  ListItem::Deselect();
  Show(false);
}

void FeedbackRatingItem::Show(bool isChosen) {
  square->SetSource(isChosen ? "UI/Common/rect1.png" : "UI/Common/rect2.png");
  ratingLabel->SetColor(isChosen ? SelectedFontColor : DeselectedFontColor);
}

void FeedbackControl::Describe(base::Description<FeedbackControl>& type) {
  type.Name("FeedbackControl").Base<Control>();
  ui::SkinParts<&FeedbackControl::titleLabel, &FeedbackControl::ratings>(type);
}

void FeedbackControl::OnStartInIsolationMode() {
  Control::OnStartInIsolationMode();
  // A title that already has text means that a question was set, and that one must not be
  // replaced.
  if (titleLabel->Text().empty()) SetQuestion(FeedbackType::Boring);
}

// Replaces title and answers together. The order of the answers is a rule: GetFeedback takes the
// index plus one and never looks at the rating, so the answer at index 3 has to be the one with
// rating 4. Only the two ends have a description. The upper one is its own for Exciting, while
// Boring and Frustrated share theirs.
void FeedbackControl::SetQuestion(FeedbackType feedbackType) {
  const bool isExciting = feedbackType == FeedbackType::Exciting;
  ratings->SetDataProvider(ui::MakeDataList(std::vector<FeedbackRatingItemData>{
      {1, QvLocalization::Get("UserTestFeedback_NotAtAll")},
      {2, ""},
      {3, ""},
      {4, ""},
      {5, QvLocalization::Get(isExciting ? "UserTestFeedback_VeryExciting" : "UserTestFeedback_AllTheTime")}}));
  titleLabel->SetText(QvLocalization::Get(isExciting                             ? "UserTestFeedback_Excitement"
                                          : feedbackType == FeedbackType::Boring ? "UserTestFeedback_Boring"
                                                                                 : "UserTestFeedback_Frustrated"));
}

void UserTestFeedbackPopup::Describe(base::Description<UserTestFeedbackPopup>& type) {
  using Self = UserTestFeedbackPopup;
  type.Name("UserTestFeedbackPopup").Base<TellmarBlurFullscreenPopup>();
  ui::SkinParts<&Self::excitingFeedbackControl, &Self::boredFeedbackControl, &Self::frustratedFeedbackControl>(type);
}

void UserTestFeedbackPopup::OnStart() {
  TellmarBlurFullscreenPopup::OnStart();
  excitingFeedbackControl->SetQuestion(FeedbackType::Exciting);
  boredFeedbackControl->SetQuestion(FeedbackType::Boring);
  frustratedFeedbackControl->SetQuestion(FeedbackType::Frustrated);
}

void UserTestFeedbackPopup::OnStartInRuntime() {
  TellmarBlurFullscreenPopup::OnStartInRuntime();
  SafeSubscribe(CloseButton().Click(), {this, &UserTestFeedbackPopup::OnClose});
  UserTestTracking::TrackAfterMatchSurveyShown();
}

// The first argument tells the questions apart, so the pairs must stay as they are. With a 4 for
// the first question and no other answer, this sends 1 with 4, 2 with 0 and 3 with 0, and then
// that the survey is finished.
void UserTestFeedbackPopup::OnClose() {
  UserTestTracking::TrackAfterMatchSurveyAnswer(1, excitingFeedbackControl->GetFeedback());
  UserTestTracking::TrackAfterMatchSurveyAnswer(2, boredFeedbackControl->GetFeedback());
  UserTestTracking::TrackAfterMatchSurveyAnswer(3, frustratedFeedbackControl->GetFeedback());
  UserTestTracking::TrackAfterMatchSurveySubmited();
}

}  // namespace screens
