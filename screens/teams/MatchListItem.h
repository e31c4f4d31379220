#pragma once

#include "model/matches/MatchWrapper.h"
#include "screens/cards/BuffedPlayerVfx.h"
#include "ui/controls/Image.h"
#include "ui/controls/Label.h"
#include "ui/lists/ListItem.h"

namespace screens {

// A fixture in a row: both clubs, and between them the score, seen from the user's side, or "VS".
class MatchListItem : public ui::ListItem {
 public:
  struct MatchListItemData {
    static void Describe(base::Description<MatchListItemData>& type) { type.Name("MatchListItemData"); }

    std::shared_ptr<const model::MatchWrapper> match;  // with both sides
    bool isNextMatch = false;
    bool showPending = false;  // says so of a match that isn't played yet
  };

  static void Describe(base::Description<MatchListItem>& type);

  static constexpr ui::UiColor WonColor = ui::UiColor::FromRgb(0x2FB777);
  static constexpr ui::UiColor DrawColor = ui::UiColor::FromRgb(0x8E8E8E);  // of matches that the user isn't in
  static constexpr ui::UiColor RealDrawColor = ui::UiColor::FromRgb(0x14B5D0);
  static constexpr ui::UiColor LostColor = ui::UiColor::FromRgb(0xF0255B);

  ui::UiColor UserColor, OtherTeamsColor, BackgroundColorNextMatch, BackgroundColorNormal, BlueUserNameColor;

 protected:
  void OnStartInIsolationMode() override;
  void OnDataChanged() override;

 private:
  struct Side {
    ui::Label &ovr, &ovrDescription, &clubName, &userName;
    ui::Image &emblem, &dash;
  };

  void ShowSide(const Side& side, const model::MatchParticipantWrapper& participant, bool isNextMatch);
  void ShowResult(const model::MatchWrapper& match);
  void ShowBadge(const char* key, ui::UiColor color);

  std::shared_ptr<ui::Label> nextMatchLabel, ovrLabel, ovrDescription1, clubName, userName, scoreLabel, vsLabel;
  std::shared_ptr<ui::Label> resultLabel, clubName2, userName2, ovrLabel2, ovrDescription2;
  std::shared_ptr<ui::Image> background, dash1, homeEmblem, resultImage, awayEmblem, dash2;
  std::shared_ptr<BuffedPlayerVfx> buffedPlayerVfx, buffedPlayerVfx2;
  std::shared_ptr<ui::Group> resultGroup;
};

}  // namespace screens
