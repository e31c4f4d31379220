#pragma once

#include "screens/cups/KnockoutTie.h"
#include "ui/lists/ScrollList.h"

namespace screens {

// A round of a knockout in a column: its ties share the height, so that each lies between the two that lead to it when
// all rounds are equally high. KnockoutControl keeps them so.
class KnockoutRoundList : public ui::Control {
 public:
  static void Describe(base::Description<KnockoutRoundList>& type);

  // No lines lead to the ties of the first column, whatever was played before the knockout.
  void SetRound(std::shared_ptr<const model::CupRoundWrapper> round, Communication::MatchType competition,
                bool isFirstColumn);

  // Where it has scrolled to: the part of all its height that lies in the middle of the view.
  float Center() const;
  base::Event<const KnockoutRoundList&> Moved;  // by the user, or by its layout

  // At least as high as the view; the rest in scaled pixels. The ties are made when it first comes into view.
  void Align(float contentHeight, float center);

 protected:
  void OnConstructed();

 private:
  void MakeTies();

  std::shared_ptr<const model::CupRoundWrapper> round;
  Communication::MatchType competition = Communication::MatchType::Cup;
  bool isFirstColumn = false, hasTies = false, isAligning = false;
  std::shared_ptr<ui::ScrollList> scrollList;
  std::shared_ptr<ui::Label> roundName;
};

}  // namespace screens
