#pragma once

#include "model/contracts/ContractWrappers.h"
#include "ui/controls/Button.h"

// The rows of a talk about a contract.
namespace screens {

class NegotiationRow : public ui::Control {
 public:
  void FadeIn(float delay);  // seconds
  virtual void FoldUp();     // makes room for what comes next, and is gone
};

// What somebody said: the player on the left with his mood, the user on the right.
class NegotiationMessageListItem : public NegotiationRow {
 public:
  static void Describe(base::Description<NegotiationMessageListItem>& type);

 protected:
  void OnConstructed() { Control::OnConstructed(); }
  void OnConstructed(const model::ContractNegotiationOfferMessageWrapper& message, const std::string& playerName);

 private:
  std::shared_ptr<ui::Group> userGroup, playerGroup;
  std::shared_ptr<ui::Label> teamNameLabel, userStatusLabel, userOfferLabel, playerNameLabel, playerStatusLabel,
      playerOfferLabel;
  std::shared_ptr<ui::Image> playerMoodImage;
};

// Where the talk stands: the player thinks, has signed, or doesn't want to talk for a while.
class NegotiationFillerListItem : public NegotiationRow {
 public:
  static void Describe(base::Description<NegotiationFillerListItem>& type);

  void ShowConsidering(const std::string& playerName);
  void ShowSigned(const std::string& playerName, const std::string& matches);
  void ShowDeclined(base::DateTime cooldownEnd, base::Callback<void()> onCooldownOver);  // called once
  void FoldUp() override;

  ui::UiColor PlayerSignedBackColor, PlayerDeclinedBackColor, PlayerSignedFontColor, PlayerDeclinedFontColor;

 protected:
  void OnConstructed() { Control::OnConstructed(); }

 private:
  void ShowResult(const char* key, ui::UiColor backColor, ui::UiColor fontColor);
  void OnTick();

  std::shared_ptr<ui::Group> acceptDeclineGroup, consideringGroup;
  std::shared_ptr<ui::Image> background;
  std::shared_ptr<ui::Label> statusLabel, additionalInfoLabel, timerMatchesLabel, consideringLabel;

  base::DateTime cooldownEnd;
  base::Callback<void()> onCooldownOver;
  std::shared_ptr<core::ITimer> timer;
};

// The user's answer to an offer.
class NegotiationButtonsListItem : public NegotiationRow {
 public:
  static void Describe(base::Description<NegotiationButtonsListItem>& type);

  ui::Button& CounterButton() const { return *counterButton; }
  ui::Button& AcceptButton() const { return *acceptButton; }

 protected:
  void OnConstructed() { Control::OnConstructed(); }

 private:
  std::shared_ptr<ui::Button> counterButton, acceptButton;
};

// Ends the time in which the player doesn't talk, for tokens.
class NegotiationSkipTimerListItem : public NegotiationRow {
 public:
  static void Describe(base::Description<NegotiationSkipTimerListItem>& type);

  ui::Button& SkipButton() const { return *skipButton; }

 protected:
  void OnConstructed() { Control::OnConstructed(); }

 private:
  std::shared_ptr<ui::Button> skipButton;
};

}  // namespace screens
