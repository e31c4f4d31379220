#include <gtest/gtest.h>

#include "model/squad/PositionOnPitchUtil.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "platform/render/Texture.h"
#include "platform/storage/Assets.h"
#include "screens/cards/PlayerPicture.h"
#include "screens/lineup/LineupListItem.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

using Communication::PositionOnPitch;
using Communication::SquadFormation;
using model::SquadModel;

struct LineupWorld : testing::ScreenWorld {
  LineupWorld() {
    LogIn<SquadModel>();
    lineup = app->Popups().AddChild<LineupListItem>();
  }
  void Show(SquadFormation formation) {
    lineup->SetData(std::make_shared<LineupListItem::ItemData>(SquadModel::Instance().PlayersOnPitch(), formation));
    Frame();
  }
  std::shared_ptr<LineupListItem> lineup;
};

TEST(Lineup, EverybodyStandsWhereTheFormationHasHim) {
  LineupWorld world;
  constexpr float Sag = 50;  // of a single player between two wide ones
  const auto players = SquadModel::Instance().PlayersOnPitch();
  for (const auto& [formation, name] : EnumNames(SquadFormation{})) {
    world.Show(formation);
    const auto& cards = world.lineup->FormationLayout()->ListItems();
    ASSERT_EQ(cards.size(), 11) << name;
    const auto line = [&, formation = formation](size_t slot) {
      return model::PositionOnPitchUtil::ToLine(model::SquadFormationUtil::GetPositionAt(formation, int32_t(slot)));
    };
    for (size_t i = 0; i < cards.size(); ++i) {
      EXPECT_EQ(&ui::GetData<model::PlayerDataWrapper>(cards[i]->Data()), players[i].get()) << name;
      if (i > 0 && line(i) > line(i - 1)) {
        EXPECT_LT(cards[i]->GlobalPosition().y, cards[i - 1]->GlobalPosition().y + Sag) << name << " slot " << i;
      }
    }
  }
}

// Otherwise each player takes eight draw calls of his own.
TEST(Lineup, PlayersOfALineAreDrawnTogether) {
  LineupWorld world;
  world.Show(SquadFormation::F442);
  const auto& cards = world.lineup->FormationLayout()->ListItems();
  const auto rowsOf = [&](size_t slot) { return cards[slot]->RenderSortingParent()->Parent(); };
  EXPECT_NE(cards[1]->RenderSortingParent(), cards[2]->RenderSortingParent());
  EXPECT_EQ(rowsOf(1), rowsOf(2));
}

TEST(Lineup, PlayersOfAnotherClubWearItsKit) {
  const auto kits = model::TeamKits::Of(7);
  LineupWorld world;
  world.lineup->ItemInstantiator = LineupListItem::PlainCards(kits);
  world.Show(SquadFormation::F442);
  for (const ui::ListItem* card : world.lineup->FormationLayout()->ListItems()) {
    const auto& player = ui::GetData<model::PlayerDataWrapper>(card->Data());
    const int32_t worn = player.position == PositionOnPitch::GK ? kits.goalkeeper : kits.players;
    EXPECT_EQ(PlayerPicture::In(*card).GetById<ui::Image>("playerKit")->Source(), model::Kit::PictureOf(worn));
  }
}

// Or another shirt would shine through his kit while they fade in.
TEST(Lineup, PlayersWearNothingUnderTheirKit) {
  LineupWorld world;
  world.Show(SquadFormation::F442);
  for (const ui::ListItem* card : world.lineup->FormationLayout()->ListItems()) {
    const std::string& source = PlayerPicture::In(*card).Source();
    const platform::Picture& player = platform::Resources().Load<platform::Texture>(source)->Pixels();
    const int32_t middle = player.width / 2;
    EXPECT_EQ(player.At(middle, player.height / 5).a, 1) << source << " has a face";
    EXPECT_EQ(player.At(middle, player.height / 2).a, 0) << source << " has a shirt";
  }
}

TEST(Lineup, KeepsItsCardsUntilTheFormationChanges) {
  LineupWorld world;
  world.Show(SquadFormation::F433);
  const auto* layout = world.lineup->FormationLayout();
  const auto cards = layout->ListItems();
  world.Show(SquadFormation::F433);
  EXPECT_EQ(world.lineup->FormationLayout(), layout);
  EXPECT_EQ(world.lineup->FormationLayout()->ListItems(), cards);

  const auto found = world.lineup->GetPlayerCardControlsForPositions({PositionOnPitch::ST, PositionOnPitch::GK});
  ASSERT_GE(found.size(), 2);
  EXPECT_EQ(found.front(), cards.front());
  EXPECT_ANY_THROW(world.Show(SquadFormation(99)));
}

TEST(Lineup, ATapNamesTheCard) {
  LineupWorld world;
  world.Show(SquadFormation::F442);
  std::vector<ui::ListItem*> tapped;
  world.lineup->Subscribe(ListItemProxy::ListItemClicked, [&](ui::EventArgument& argument) {
    tapped.push_back(ListItemProxy::ListItemClicked.GetContext(argument).listItem);
  });
  auto* card = world.lineup->FormationLayout()->ListItems()[4];
  card->Dispatch(ui::MouseEvents::Click);
  EXPECT_EQ(tapped, std::vector{card});
}

}  // namespace
}  // namespace screens
