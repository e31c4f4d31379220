#pragma once

#include <optional>

#include "screens/cups/KnockoutRoundList.h"
#include "screens/kit/PageSlide.h"

namespace screens {

// The bracket of a knockout: a column for each round, between which swipes lead. It opens at the user's latest tie, and
// while it moves from round to round what lies in the middle stays there: one's own way through the rounds.
class KnockoutControl : public ui::DataControl {
 public:
  using Rounds = std::vector<std::shared_ptr<const model::CupRoundWrapper>>;

  static void Describe(base::Description<KnockoutControl>& type);

  void RefreshData(const Rounds& rounds);  // in their order; nothing for none

 protected:
  explicit KnockoutControl(Communication::MatchType competition = Communication::MatchType::Cup)
      : competition(competition) {}
  void OnConstructed();
  void OnSizeChanged() override;

 private:
  KnockoutRoundList& Column(int index) const;
  void OnRelease();
  void OnColumnMoved(const KnockoutRoundList& column);
  void AlignColumns();

  const Communication::MatchType competition;
  std::shared_ptr<ui::Group> bracket;
  std::shared_ptr<ui::ScrollView> columns;
  std::optional<PageSlide> slide;
  int selectedRound = -1;
  float center = 0;  // of all columns
  bool wasTouched = false;
};

class CupKnockoutControl : public KnockoutControl {
 public:
  static void Describe(base::Description<CupKnockoutControl>& type) {
    type.Name("CupKnockoutControl").Base<KnockoutControl>();
  }

 protected:
  void OnStartInIsolationMode() override;
};

class CLKnockoutControl : public KnockoutControl {
 public:
  static void Describe(base::Description<CLKnockoutControl>& type) {
    type.Name("CLKnockoutControl").Base<KnockoutControl>();
  }

 protected:
  CLKnockoutControl() : KnockoutControl(Communication::MatchType::ChampionsLeague) {}
  void OnStartInIsolationMode() override;
};

}  // namespace screens
