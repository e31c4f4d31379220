#pragma once

#include "base/Routine.h"
#include "match/data/HighlightData.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"

namespace screens {

// One side's card between two highlights: the score, and whose turn it is or what the opponent made of his.
//
//   card->SetData(data);
//   co_await card->Animate(data);  // the opponent's card reveals his result; the data must live until then
class HighlightControl : public ui::Control {
 public:
  static void Describe(base::Description<HighlightControl>& type);

  ui::UiColor UserColor, OpponentColor;
  bool IsLocalUser() const { return isLocalUser; }
  void SetIsLocalUser(bool value);

  void SetData(const match::HighlightControlData& data);
  base::Routine Animate(const match::HighlightControlData& data);

 protected:
  void OnStart() override;
  void OnStartInIsolationMode() override;
  void OnDestroy() override;

 private:
  base::Routine Preview();
  base::Routine FadeText(float seconds, bool isFadeIn, bool withScore);
  void ShowScore(const model::MatchScore& score);

  std::shared_ptr<ui::Image> backgroundImage;
  std::shared_ptr<ui::Label> scoreLabel, descriptionLabel;
  bool isLocalUser = false;
  base::Routine preview;
};

}  // namespace screens
