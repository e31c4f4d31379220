/*
 * Shows the average stamina of the players on the pitch as a percentage and a bar, and opens the
 * boost popup from its button. What it shows is read from the squad model at start and again at
 * each update of the model, so it keeps no stamina value of its own.
 */
#include "screens/squad/StaminaBoostControl.h"

#include "content/text/QvLocalization.h"
#include "model/squad/SquadModel.h"
#include "model/visuals/VisualSettings.h"
#include "screens/squad/BoostSquadStaminaPopupV2.h"
#include "ui/render/StructConversion.h"
#include "ui/tree/Application.h"

namespace screens {

using model::SquadModel;

void StaminaBoostControl::Describe(base::Description<StaminaBoostControl>& type) {
  using Self = StaminaBoostControl;
  type.Name("StaminaBoostControl").Base<Control>();
  ui::SkinParts<&Self::staminaLabel, &Self::staminaProgressImage, &Self::boostButton>(type);
}

void StaminaBoostControl::OnStart() {
  Control::OnStart();
  SafeSubscribe(SquadModel::Instance().ModelUpdated, {this, &StaminaBoostControl::OnSquadModelUpdated});
  SafeSubscribe(boostButton->Click(), {this, &StaminaBoostControl::OnBoostClicked});
  // The first fill is done by hand, so that the control doesn't wait for the next update of the
  // model.
  OnSquadModelUpdated();
}

void StaminaBoostControl::OnSquadModelUpdated() {
  const auto& squad = SquadModel::Instance();
  const auto& visuals = model::VisualSettings::I();
  const int32_t stamina = squad.GetPlayersOnThePitchAvgStamina();
  // One tired player is enough for the empty colour, even at a high average such as 95.
  const bool isAnybodyTired = squad.NumberOfTiredPlayers() > 0;
  staminaLabel->SetText(content::QvLocalization::Get("percentage", stamina));
  staminaProgressImage->SetProgress(float(stamina) / 100);
  staminaProgressImage->SetColor(ui::ToUiColor(isAnybodyTired ? visuals.emptyStaminaColor : visuals.goodStaminaColor));
  // At 99 the button still works, at 100 it is disabled.
  boostButton->SetEnabled(stamina < 100);
}

void StaminaBoostControl::OnBoostClicked() { App()->Popups().Open<BoostSquadStaminaPopupV2>(boostButton.get()); }

}  // namespace screens
