#include "communication/handlers/Matches.h"
#include "communication/handlers/Squad.h"
#include "communication/handlers/Wallet.h"
#include "model/buffs/WeeklyBuffsModel.h"
#include "model/contracts/ContractNegotiationsModel.h"
#include "model/market/AuctionsModel.h"
#include "model/squad/SquadModel.h"
#include "model/user/UserModel.h"
#include "model/wallet/Currencies.h"
#include "model/wallet/WalletModel.h"
#include "platform/input/Input.h"
#include "platform/storage/TemporaryFolder.h"
#include "screens/app/TellmarApp.h"
#include "screens/contracts/ContractNegotiationDrawerPopup.h"
#include "screens/contracts/NegotiationPopup.h"
#include "screens/home/MainScreen.h"
#include "screens/popups/NotEnoughGemsPopup.h"
#include "screens/transfers/AuctionInfoPopup.h"
#include "screens/transfers/PlayerBoughtCelebrationPopup.h"
#include "screens/transfers/SellPlayerPopup.h"
#include "screens/transfers/SoldPlayerClaimPopup.h"
#include "startup/players/Screen.h"
#include "startup/tests/GameRun.h"

namespace startup {
namespace {

using namespace model;
namespace Handlers = communication::Handlers;

// A user in the middle of a season, with much money, in the transfer centre.
struct TransfersTest : testing::Test {
  TransfersTest() {
    run.game.Server()->SetNextCareer(Communication::Career::FullSeason);
    run.WaitForLogin();
    run.WaitFor(&ui::PopupController::IsOnMainScene);
    WalletModel::AddCurrency(Communication::CurrencyType::Soft, 9'000'000);
    run.WaitFor([] { return WalletModel::Instance().SoftCurrency().Amount() > 9'000'000; });
    screens::MainScreen::Instance()->OpenSubScreen("TransferCenterSubscreen", {});
    run.WaitFor([this] { return !auctions.IsLoading() && !Market().auctionPlayers.empty(); });
  }

  const AuctionsDataWrapper& Market() { return *auctions.AuctionsData(); }
  static ui::PopupHolder& Popups() { return ui::Application::CurrentApp()->Popups(); }
  static void Tap(const ui::Control& on, std::string_view id) {
    base::Deref(on.GetById(id)).Dispatch(ui::MouseEvents::Click);
  }
  // Taps its button twice, and sees it go. Other news that come first are closed.
  template <class Popup>
  void Claim() {
    run.WaitFor([] {
      if (!Popups().NothingIsOpened() && !Popups().TopControl<Popup>()) Popups().CloseTopControl();
      return Popups().TopControl<Popup>() != nullptr;
    });
    const auto popup = ui::Shared(Popups().TopControl<Popup>());
    run.Pass(1);
    const base::Vector2 button = MiddleOf(base::Deref(popup->GetById("claimButton")));
    using enum platform::TouchPhase;
    for (const auto phase : {Began, Ended, Began, Ended})
      platform::Input().Post(platform::InputState::TouchChange{0, phase, button});
    run.WaitFor([&] { return popup->IsDestroyed(); });
  }

  void ExpectWhatTheServerHas() {
    std::shared_ptr<Communication::Wallet> wallet;
    std::shared_ptr<Communication::UserSquadInfo> info;
    Handlers::UpdateWallet.Send({}, [&](const auto& answer) { wallet = answer->wallet; });
    Handlers::GetUserSquadInfo.Send({.userId = UserModel::Instance().Data()->userId},
                                    [&](const auto& answer) { info = answer->userSquadInfo; });
    run.WaitFor([&] { return wallet && info; });
    auto& money = WalletModel::Instance().SoftCurrency();
    EXPECT_EQ(money.Amount(), wallet->softCurrency);
    EXPECT_EQ(money.ReservedAmount(), wallet->reservedSoftCurrency);
    std::set<std::string> here, there;
    for (const auto& player : squad.AllPlayers()) here.insert(player->playerId);
    for (const auto& player : info->squadInfo->allPlayers) there.insert(player->playerId);
    EXPECT_EQ(here, there);
  }

  // Beyond what anybody else pays for him.
  void OutbidAll(const std::shared_ptr<AuctionPlayerWrapper>& player) {
    const auto popup = Popups().Open<screens::AuctionInfoPopup>(player);
    const int64_t id = player->auctionState->auctionId;
    for (int bid = 0; bid < 12; ++bid) {
      const int32_t before = Market().GetAuctionState(id)->serialId;
      run.Frames(2);
      const bool isLeading = Market().GetAuctionState(id)->UserIsWinning();
      Tap(*popup, "bidButton");
      if (isLeading) Tap(*Popups().TopControl(), "button0");  // he is asked whether he means it
      run.WaitFor([&] { return Market().GetAuctionState(id)->serialId > before; });
    }
    popup->Close();
  }

  const Meanwhile<bool> opensClub{screens::TellmarApp::OpensClub, true};
  platform::TemporaryFolder device;
  GameRun run{device.path};
  AuctionsModel& auctions = AuctionsModel::Instance();
  SquadModel& squad = SquadModel::Instance();
};

TEST_F(TransfersTest, CelebrateEachAuctionThatIsWonInTheSameMoment) {
  const auto players = Market().auctionPlayers;
  const std::vector won = {players.at(0), players.at(1), Market().myBiddedPlayers.at(0)};  // he leads there already
  OutbidAll(won[0]);
  OutbidAll(won[1]);
  OutbidAll(won[2]);
  ExpectWhatTheServerHas();

  const size_t before = squad.AllPlayers().size();
  base::DateTime end;
  for (const auto& player : won) end = std::max(end, player->auctionState->ExpirationTime());
  run.host.Clock().SetUtcNow(end + base::TimeSpan::FromSeconds(1));
  for (size_t i = 0; i < won.size(); ++i) Claim<screens::PlayerBoughtCelebrationPopup>();
  run.Pass(2);
  EXPECT_FALSE(Popups().TopControl<screens::PlayerBoughtCelebrationPopup>());
  EXPECT_EQ(squad.AllPlayers().size(), before + won.size());
  ExpectWhatTheServerHas();
  EXPECT_EQ(run.errors, "");
}

TEST_F(TransfersTest, TellTheUserWhenHeIsOutbid) {
  const auto old = auctions.AuctionsData();
  AuctionsModel::ResetTransfersList();  // new auctions cost little at first
  run.WaitFor([&] { return auctions.AuctionsData() != old; });
  const auto player = *std::ranges::max_element(
      Market().auctionPlayers, {}, [](const auto& each) { return each->auctionState->ExpirationTime().ticks; });
  const auto popup = Popups().Open<screens::AuctionInfoPopup>(player);
  const auto& money = WalletModel::Instance().SoftCurrency();
  const int64_t reserved = money.ReservedAmount(), price = player->auctionState->nextOffer->money;
  const auto isLeading = [&] { return Market().GetAuctionState(player->auctionState->auctionId)->UserIsWinning(); };
  run.Frames(2);
  Tap(*popup, "bidButton");
  run.WaitFor(isLeading);
  EXPECT_EQ(money.ReservedAmount(), reserved + price);
  ExpectWhatTheServerHas();

  run.host.Clock().SetUtcNow(std::min(platform::UtcNow() + base::TimeSpan::FromMinutes(90),
                                      player->auctionState->ExpirationTime() - base::TimeSpan::FromMinutes(1)));
  run.WaitFor([&] { return !isLeading(); });
  run.WaitFor([&] {  // the list comes with an answer of its own
    const auto& bids = *popup->GetById<ui::ListControl>("biddersList")->DataProvider();
    return ui::GetData<AuctionBidWrapper>(bids.front()).bidder.userInfo->userId != UserModel::Instance().Data()->userId;
  });
  EXPECT_LE(money.ReservedAmount(), reserved);
  ExpectWhatTheServerHas();
  EXPECT_EQ(run.errors, "");
}

// His own bid comes back when he bids more.
TEST_F(TransfersTest, SayHowMuchIsMissingBesidesTheOwnBid) {
  const auto player = Market().myBiddedPlayers.at(0);
  const int64_t next = player->auctionState->nextOffer->money, own = player->auctionState->bids.at(0).offer->money;
  ASSERT_TRUE(player->auctionState->UserIsWinning());
  auto& money = WalletModel::Instance().SoftCurrency();
  const int64_t amount = money.ReservedAmount() + next - own - 1000;
  WalletModel::SetCurrency(Communication::CurrencyType::Soft, int32_t(amount));
  run.WaitFor([&] { return money.Amount() == amount; });
  const auto popup = Popups().Open<screens::AuctionInfoPopup>(player);
  run.Frames(2);
  Tap(*popup, "bidButton");
  Tap(*Popups().TopControl(), "button0");
  run.WaitFor([] { return Popups().TopControl<screens::NotEnoughGemsPopup>() != nullptr; });
  const auto* text = Popups().TopControl()->GetById<ui::Label>("mainText");
  EXPECT_THAT(text->Text(), testing::HasSubstr(CurrencyTypeExtensions::ToFormattedCurrency(1000) + " more"));
}

TEST_F(TransfersTest, ShowTheNewSeasonsBonusInTheOpenList) {
  const auto& season = WeeklyBuffsModel::Instance();
  const auto buff = season.CurrentBuff();
  const auto list = auctions.AuctionsData();
  for (int day = 0; day < 7; ++day) Handlers::ProcessSeasonDay.Send({});
  run.WaitFor([&] { return season.CurrentBuff() != buff && auctions.AuctionsData() != list; });
  for (const auto& scouted : Market().scoutPlayers)
    EXPECT_EQ(scouted->playerData->IsBuffed(), season.IsNationalityBuffed(scouted->playerData->nationality));
  EXPECT_EQ(run.errors, "");
}

// Whoever stands out of place is neither worse to sell nor easier to replace.
TEST_F(TransfersTest, ValuePlayersWhereverTheyAreLinedUp) {
  const auto keeper = squad.PlayersOnPitch().at(0), striker = squad.PlayersOnPitch().at(10);
  const auto see = [&] {
    std::string seen;
    for (const auto& player : Market().auctionPlayers)
      seen += squad.IsGreatTransfer(*player->playerData) ? "great " : "usual ";
    const auto popup = Popups().Open<screens::SellPlayerPopup>(squad.GetPlayer(striker->playerId));
    seen += popup->GetById<ui::Label>("ovrLabel")->Text();
    popup->Close();
    return seen;
  };
  const std::string before = see();
  ASSERT_TRUE(squad.SwapPlayers(keeper->playerId, striker->playerId).IsSuccess());
  EXPECT_LT(squad.GetPlayer(striker->playerId)->Ovr(), striker->OvrWithoutPositionModifier());
  EXPECT_EQ(see(), before);
}

TEST_F(TransfersTest, PayForASoldPlayerOnce) {
  const auto player = squad.SubstitutePlayers().at(2);
  const auto popup = Popups().Open<screens::SellPlayerPopup>(player);
  popup->GetByType<screens::SellPlayerSlider>()->SetProgress(0);  // somebody always pays that little
  Tap(*popup, "putOnAuctionButton");
  run.WaitFor([] { return Popups().NothingIsOpened(); });
  EXPECT_EQ(squad.GetPlayer(player->playerId)->beingSoldPrice, player->sellOnAuctionMinPrice);
  ExpectWhatTheServerHas();

  const size_t sales = Market().soldPlayers.size();
  run.host.Clock().SetUtcNow(Market().sellingPlayers.back()->expirationTime + base::TimeSpan::FromSeconds(1));
  run.WaitFor([&] { return squad.GetPlayer(player->playerId) == nullptr; });
  run.WaitFor([&] { return !auctions.IsLoading() && Market().soldPlayers.size() > sales; });
  ExpectWhatTheServerHas();

  const auto& sold = Market().soldPlayers.back();
  EXPECT_EQ(sold->PlayerId(), player->playerId);
  const int64_t money = WalletModel::Instance().SoftCurrency().Amount() + sold->soldPrice;
  ui::PopupController::Instance().ShowPopup(std::make_shared<screens::SoldPlayerClaimPopupData>(sold));
  Claim<screens::SoldPlayerClaimPopup>();
  EXPECT_EQ(WalletModel::Instance().SoftCurrency().Amount(), money);
  ExpectWhatTheServerHas();
  EXPECT_EQ(run.errors, "");
}

TEST_F(TransfersTest, EndTheTalkWithAPlayerWhoLeaves) {
  auto& contracts = ContractNegotiationsModel::Instance();
  std::string leaving;
  for (const auto& player : SquadModel::Instance().AllPlayers())
    if (contracts.CanExtendContract(player->contractMatchesRemaining) &&
        !contracts.HasActiveNegotiation(player->playerId))
      leaving = player->playerId;
  std::shared_ptr<screens::NegotiationPopup> talk;
  contracts.GetContractNegotiation(leaving, [&](const auto& negotiation) {
    talk = Popups().Open<screens::NegotiationPopup>(negotiation, base::Callback<void(bool)>());
  });
  run.WaitFor([&] { return talk && talk->IsLayoutingDone(); });
  for (const auto& row : std::vector(talk->GetById<ui::ScrollView>("chat")->ContentHolder().Children()))
    if (ui::Control* const counter = row->GetById("counterButton")) counter->Dispatch(ui::MouseEvents::Click);
  const auto offer = ui::Shared(Popups().TopControl<screens::ContractNegotiationDrawerPopup>());
  ASSERT_TRUE(offer);

  AuctionsModel::Instance().SellPlayerImmediately(leaving, {});
  run.WaitFor([&] { return talk->IsDestroyed() && offer->IsDestroyed(); });
  EXPECT_EQ(run.errors, "");
}

}  // namespace
}  // namespace startup
