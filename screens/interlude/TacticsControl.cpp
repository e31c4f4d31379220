#include "screens/interlude/TacticsControl.h"

#include "base/Checked.h"
#include "content/text/QvLocalization.h"
#include "match/clash/VodaRarezedaSettings.h"

namespace screens {

using match::ActionPreference;
using match::TacticAttackingSide;
using match::TacticMentality;

namespace {

template <class Value>
struct Choice {
  Value value;
  const char* key;
};

constexpr Choice<TacticMentality> Mentalities[] = {{TacticMentality::Defensive, "Tactics_Defensive"},
                                                   {TacticMentality::Neutral, "Tactics_Neutral"},
                                                   {TacticMentality::Offensive, "Tactics_Offensive"}};
constexpr Choice<TacticAttackingSide> AttackingSides[] = {{TacticAttackingSide::LeftFlank, "Tactics_LeftFlank"},
                                                          {TacticAttackingSide::Center, "Tactics_Center"},
                                                          {TacticAttackingSide::RightFlank, "Tactics_RightFlank"},
                                                          {TacticAttackingSide::Neutral, "Tactics_Neutral"}};
constexpr Choice<ActionPreference> ActionPreferences[] = {{ActionPreference::Passing, "Tactics_Passing"},
                                                          {ActionPreference::Dribbling, "Tactics_Dribbling"},
                                                          {ActionPreference::Neutral, "Tactics_Neutral"}};

// What isn't offered shows as the last one, until the user chooses.
template <class Value, size_t Count>
void Fill(VeskStepper& stepper, const Choice<Value> (&choices)[Count], Value current) {
  std::vector<std::string> texts;
  size_t selected = Count - 1;
  for (size_t i = 0; i < Count; ++i) {
    texts.push_back(content::QvLocalization::Get(choices[i].key));
    if (choices[i].value == current) selected = i;
  }
  stepper.SetDataProvider(ui::MakeDataList(texts));
  stepper.ChangeSelectedIndexSilently(int(selected));
}

match::TacticsData& Tactics() { return match::VodaRarezedaSettings::I().UserTeam().tacticsData; }

}  // namespace

void TacticsControl::Describe(base::Description<TacticsControl>& type) {
  using Self = TacticsControl;
  type.Name("TacticsControl").Base<Control>();
  ui::SkinParts<&Self::mentalityStepper, &Self::attackingSideStepper, &Self::actionPreferenceStepper>(type);
}

void TacticsControl::OnStart() {
  Control::OnStart();
  const match::TacticsData& tactics = Tactics();
  Fill(*mentalityStepper, Mentalities, tactics.mentality);
  Fill(*attackingSideStepper, AttackingSides, tactics.attackingSide);
  Fill(*actionPreferenceStepper, ActionPreferences, tactics.actionPreference);
  SafeSubscribe(mentalityStepper->SelectionChanged(), {this, &TacticsControl::OnMentalityChanged});
  SafeSubscribe(attackingSideStepper->SelectionChanged(), {this, &TacticsControl::OnAttackingSideChanged});
  SafeSubscribe(actionPreferenceStepper->SelectionChanged(), {this, &TacticsControl::OnActionPreferenceChanged});
}

void TacticsControl::OnMentalityChanged() {
  Tactics().mentality = base::At(Mentalities, mentalityStepper->SelectedIndex()).value;
}
void TacticsControl::OnAttackingSideChanged() {
  Tactics().attackingSide = base::At(AttackingSides, attackingSideStepper->SelectedIndex()).value;
}
void TacticsControl::OnActionPreferenceChanged() {
  Tactics().actionPreference = base::At(ActionPreferences, actionPreferenceStepper->SelectedIndex()).value;
}

}  // namespace screens
