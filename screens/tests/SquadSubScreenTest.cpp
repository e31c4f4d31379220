#include "screens/squad/SquadSubScreen.h"

#include <gtest/gtest.h>

#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "screens/home/MainScreen.h"
#include "screens/popups/BubblePopup.h"
#include "screens/tests/ScreenWorld.h"
#include "ui/lists/LateRows.h"
#include "wire/messages/Login.h"

namespace screens {
namespace {

using model::SquadModel;

struct SquadTab : testing::ScreenWorld {
  SquadTab() {
    LogIn<model::TutorialModel, SquadModel>();
    app->OpenScene<MainScreen>()->OpenSubScreen("SquadSubScreen", {});
    Frame();
  }
  PlayerCardControl& Card(const char* list, int index) const {
    auto* parent = app->GetById(list);
    if (auto* lineup = dynamic_cast<LineupListItem*>(parent))
      return dynamic_cast<PlayerCardControl&>(*lineup->FormationLayout()->ListItems()[size_t(index)]);
    auto& cards = dynamic_cast<ui::ListControl&>(*parent);
    if (auto* card = ui::LateRows::Find<PlayerCardControl>(cards, index)) return *card;
    return dynamic_cast<PlayerCardControl&>(*cards.GetListItem(index));
  }
};

TEST(SquadSubScreen, ACardDroppedOnAnotherTakesItsPlace) {
  SquadTab tab;
  auto& substitute = tab.Card("substitutesList", 1);
  auto& starter = tab.Card("lineup", 5);
  const std::string in = substitute.PlayerData()->playerId, out = starter.PlayerData()->playerId;
  starter.GetComponent<ui::DropTargetAddon>()->AcceptDrop(substitute, {});
  EXPECT_EQ(SquadModel::Instance().PlayersOnPitchIds()[5], in);
  EXPECT_EQ(tab.Card("lineup", 5).PlayerData()->playerId, in);
  EXPECT_FALSE(SquadModel::Instance().IsPlayerOnPitch(out));
}

TEST(SquadSubScreen, OffersSubstitutesWhileACardIsDraggedOffThePitch) {
  SquadTab tab;
  auto& card = tab.Card("lineup", 2);
  const auto* panel = tab.app->GetById("recommendedPlayersGroup");
  ui::DragEventContext drag;
  card.Dispatch(ui::DragEvents::DragStarted, &drag);
  tab.Frame();
  EXPECT_TRUE(panel->Clickable());
  EXPECT_TRUE(tab.Card("recomendedList", 0).PlayerData()->CanPlay());
  card.Dispatch(ui::DragEvents::DragEnded, &drag);
  tab.Frame();
  EXPECT_FALSE(panel->Clickable());
}

TEST(SquadSubScreen, ACarriedCardKeepsItsPlayerAndGoesBackWhenAPopupOpens) {
  SquadTab tab;
  auto& card = tab.Card("substitutesList", 0);
  const std::string carried = card.PlayerData()->playerId;
  ui::DragEventContext drag;
  card.Dispatch(ui::DragEvents::DragStarted, &drag);
  const std::string last = SquadModel::Instance().SubstitutePlayers().back()->playerId;
  const auto squad = Communication::SampleAccount(platform::UtcNow().ToUnixMilliseconds())->squadData;
  for (const auto& player : squad->allPlayers) player->isNew = player->playerId == last;  // he comes first from now on
  SquadModel::Instance().UpdateData(*squad);
  EXPECT_EQ(card.PlayerData()->playerId, carried);
  EXPECT_EQ(card.Parent(), &tab.app->Draggable());
  tab.app->Popups().Open<BubblePopup>();
  EXPECT_NE(card.Parent(), &tab.app->Draggable());
}

TEST(SquadSubScreen, AFormationThatIsChosenLinesTheSquadUpAnew) {
  SquadTab tab;
  auto* formations = tab.app->GetById<ui::ScrollList>("formationsList");
  formations->GetListItem(0)->Dispatch(ui::MouseEvents::Click);
  EXPECT_EQ(SquadModel::Instance().Formation(), Communication::SquadFormation::F433);
  EXPECT_EQ(tab.app->GetById<ui::Label>("formationLabel")->Text(), "4-3-3");
  MainScreen::Instance()->OpenSubScreen("ShopSubScreen", {});  // in the middle of its animations
  tab.Frame();
}

}  // namespace
}  // namespace screens
