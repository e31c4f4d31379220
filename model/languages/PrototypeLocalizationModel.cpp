#include "model/languages/PrototypeLocalizationModel.h"

#include <map>

#include "base/Exception.h"

namespace model {
namespace {

const auto& English() {
  static const std::map<std::string, std::string, std::less<>> texts = {
      {"homeScreen_tutorial", "Tutorial"},
      {"homeScreen_rookie", "You vs. Rookie"},
      {"homeScreen_amateur", "You vs. Amateur"},
      {"homeScreen_pro", "You vs. Pro"},
      {"homeScreen_levelup", "Level Up MATCH!"},
      {"homeScreen_teamMaxed", "Your Team level is maxed!"},
      {"tutorial_0", "Welcome! Time to learn how to score a goal."},
      {"tutorial_1", "Awesome! Last time, go for it!"},
      {"tutorial_3", "Pull down to aim your shot."},
      {"tutorial_5", "Release when the arrow is in green zone for best accuracy."},
      {"tutorial_8", "Great job! Try to beat the keeper once again."},
      {"tutorial_9", "Completed"},
      {"tutorial_10", "Excellent! Now pass the ball to your teammate then score."},
      {"tutorial_11", "Tap on your teammate to pass"},
      {"tutorial_13", "Tap on the button below to line up your shot "},
      {"tutorial_14", "Tap closer to player"},
      {"tutorial_15", "Great job! Try that one more time."},
      {"tutorial_16", "Great pass! Now tap the shoot button below."},
      {"tutorial_18", "You can pass into space by tapping anywhere on the pitch"},
      {"tutorial_19", "Tap on the pitch to make a through pass for your teammate"},
      {"tutorial_20", "Almost, try that again."},
      {"tutorial_21", "This is too easy! Make another through pass, tap on the pitch."},
      {"tutorial_23", "You can lob the ball over your opponents by double tapping."},
      {"tutorial_24", "Double tap to lob the ball over the defensive wall"},
      {"tutorial_26", "Try to do that once more, double tap to lob the ball."},
      {"tutorial_27", "To dribble the ball, drag the player to where you want them to run too."},
      {"tutorial_28", "Try dragging between the cones."},
      {"tutorial_29", "Nice work! This is a great position to score!"},
      {"tutorial_30", "Excellent! Try doing that again."},
      {"tutorial_31", "Time to put it all together. Beat the defender and then score."},
      {"tutorial_32", "Amazing! Try again, passing to your teammates gives more options."},
      {"tutorial_33", "Goal! Time to get serious, 3 on 3, go score a goal."},
      {"goalToast", "Goal"},
      {"toast_wide", "Wide"},
      {"toast_perfect", "Perfect Release!"},
      {"toast_okay", "Okay"},
      {"toast_good", "Good Release"},
      {"toast_pass", "Pass"},
      {"toast_lob", "Lob"},
      {"toast_great", "Great Release!"},
      {"toast_releaseToCancel", "Release to cancel"},
      {"toast_releasedTooFast", "Released too fast!"},
      {"toast_releaseInGreenZone", "Release in green zone"},
      {"toast_releaseInsideGoal", "Aim inside goal"},
      {"nextButton", "Next"},
  };
  return texts;
}

}  // namespace

const std::string& PrototypeLocalizationModel::GetText(std::string_view key) {
  const auto found = English().find(key);
  if (found == English().end()) throw base::KeyNotFoundException("There is no text " + std::string(key));
  return found->second;
}

}  // namespace model
