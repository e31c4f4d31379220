#pragma once

#include "base/Routine.h"
#include "ui/controls/Image.h"
#include "ui/lists/ListItem.h"

namespace screens {

// One place in a row of things to be done: dark until it is, and then with a picture of it.
class ChallengeTargetRenderer : public ui::ListItem {
 public:
  enum class ChallengeRendererType : int32_t { Goal, Target, Checkmark };
  struct ChallengeTargetRendererData {
    static void Describe(base::Description<ChallengeTargetRendererData>& type) {
      type.Name("ChallengeTargetRendererData");
    }
    ChallengeRendererType challengeRendererType = ChallengeRendererType::Goal;
    bool isAchieved = false;
    friend bool operator==(const ChallengeTargetRendererData&, const ChallengeTargetRendererData&) = default;
  };

  static void Describe(base::Description<ChallengeTargetRenderer>& type);

  base::Routine ProgressAnimation();  // for the moment when it is done

 protected:
  void OnDataChanged() override;

 private:
  std::shared_ptr<ui::Image> image, circle;
};

}  // namespace screens
