/*
 * Runs the squad screen: the pitch with its lineup, the substitutes below it, the formation picker
 * and the players recommended for a position. The squad model holds the truth: drops ask it to
 * swap players, and its update comes back through Refresh, which fills the controls again. A drag
 * begins in OnPitchDrag or OnSubstituteDrag and finishes in EndDrag, and isCarrying puts off
 * refreshes in between. ShowWithSquadNotReady turns the same screen into an editor for a single
 * match, which reports through a callback whether the user plays.
 */
#include "screens/squad/SquadSubScreen.h"

#include <algorithm>

#include "content/text/LocalizationStringExtensions.h"
#include "content/text/QvLocalization.h"
#include "match/settings/SimulationSettings.h"
#include "model/squad/SquadFormationUtil.h"
#include "model/squad/SquadModel.h"
#include "model/tutorials/TutorialModel.h"
#include "model/user/UserModel.h"
#include "platform/scene/Component.h"
#include "screens/cards/LateCards.h"
#include "screens/home/MainScreen.h"
#include "screens/kit/BackKey.h"
#include "screens/kit/LongPressVisualizerAddon.h"
#include "screens/kit/Tween.h"
#include "screens/players/PlayerPopup.h"
#include "screens/tutorials/SquadTutorialAddon.h"
#include "screens/tutorials/TutorialFullScreenPopup.h"
#include "services/analytics/QvAnalytics.h"
#include "ui/input/DragNegotiators.h"
#include "ui/input/DraggableAddon.h"
#include "ui/input/ScrollAddons.h"
#include "ui/tree/Application.h"

namespace screens {
namespace {

using content::QvLocalization;
using model::PlayerDataWrapper;
using model::SquadModel;
using model::TutorialModel;
using model::TutorialType;
using ui::UiColor;

constexpr int32_t PlayerTappedEvent = 7011;
constexpr size_t MaxRecommended = 4;

// Sets both together, because Clickable() of the formation and recommendation groups is read later
// to tell whether they are open.
void SetShown(ui::Control& control, bool isShown) {
  control.SetSmartAlpha(isShown ? 1 : 0);
  control.SetClickable(isShown);
}

// The two cards of an accepted drop. Either pointer is null if that control is no player card, so
// IsOfCards has to be asked before the others are used.
struct Drop {
  PlayerCardControl *dragged, *target;
  explicit Drop(ui::EventArgument& argument) {
    const auto& context = ui::DropTargetAddon::DropAcceptedEvent.GetContext(argument);
    dragged = dynamic_cast<PlayerCardControl*>(context.draggedControl);
    target = dynamic_cast<PlayerCardControl*>(context.dropTarget);
  }
  bool IsOfCards() const { return dragged && target && dragged->PlayerData() && target->PlayerData(); }
  void Bounce() const {
    dragged->DoBounceAnimation();
    target->DoBounceAnimation();
  }
};

}  // namespace

constinit const ui::EventType SquadSubScreen::SquadItemReleased("SquadItemReleased", true);

void SquadSubScreen::Describe(base::Description<SquadSubScreen>& type) {
  using Self = SquadSubScreen;
  type.Name("SquadSubScreen").Base<UiSubScreen>().Field<&Self::SubsButtonColor>("SubsButtonColor");
  ui::SkinParts<&Self::teamEmblem, &Self::teamLabel, &Self::playerNameLabel, &Self::ovrLabel, &Self::subsHeaderLabel,
                &Self::formationLabel, &Self::scrollView, &Self::lineup, &Self::subBackImage, &Self::subsHeaderBack,
                &Self::subsUpImage, &Self::subsDownImage, &Self::subsHeaderButton, &Self::lockedSubsHeaderButton,
                &Self::formationButton, &Self::formationGroup, &Self::formationBackDisabler,
                &Self::recommendedPlayersGroup, &Self::squadNotReadyGroup, &Self::substitutesList,
                &Self::noSubstitutesLabel, &Self::recomendedList, &Self::formationsList, &Self::closeFormationButton,
                &Self::playButton, &Self::youthPlayerCard>(type);
}

void SquadSubScreen::OnConstructed() {
  UiSubScreen::OnConstructed();
  const auto cards =
      ui::ListItemInstantiator::Get<PlayerCardControl>([this](const base::Value&) { return MakeCard(); });
  // Pitch and substitutes make their cards the same way, so that a player can be dragged from
  // either and dropped on either.
  lineup->ItemInstantiator = cards;
  UseLateCards(*substitutesList, cards);
  recomendedList->SetItemInstantiator(ui::ListItemInstantiator::Get<PlayerCardControl>([](const base::Value&) {
    const auto card = ui::Create<PlayerCardControl>();
    card->HideOutline = true;  // only where he may play counts here
    return card;
  }));
  formationsList->SetDataProvider(ui::MakeDataList(match::SimulationSettings::I().enabledFormations));
  SetShown(*formationGroup, false);
  SetShown(*recommendedPlayersGroup, false);
  SetShown(*squadNotReadyGroup, false);
}

// Held for a moment a card is lifted and can be carried; a quick drag scrolls.
std::shared_ptr<ui::ListItem> SquadSubScreen::MakeCard() {
  const auto card = ui::Create<PlayerCardControl>();
  card->AddComponent<ui::DropTargetAddon>();
  // During this tutorial a card can still be tapped and released, but not lifted.
  if (!TutorialModel::Instance().IsInProgress(TutorialType::TrainPlayer)) {
    card->AddComponent<ui::DraggableAddon>()->StaysAbove = [](const ui::Control& popup) {
      return dynamic_cast<const TutorialFullScreenPopup*>(&popup) != nullptr;
    };
    card->AddComponent<ui::LongPressDragNegotiator>();
    card->AddComponent<LongPressVisualizerAddon>()->StopEverythingOnMove = true;
    SafeSubscribe({*card, ui::MouseEvents::LongPress}, {this, &SquadSubScreen::OnCardHeld});
    SafeSubscribe({*card, ui::DragEvents::DragEnded}, {this, &SquadSubScreen::EndDrag});  // after the drop
  }
  SafeSubscribe(card->MouseRelease(), {this, &SquadSubScreen::OnCardReleased});
  return card;
}

void SquadSubScreen::OnStart() {
  UiSubScreen::OnStart();
  // Set before the first Refresh, or opening the screen would count as a change of formation and
  // make the cards bounce.
  previousSquadFormation = SquadModel::Instance().Formation();
  Refresh();
  RefreshHeader();

  SafeSubscribe(SquadModel::Instance().ModelUpdated, {this, &SquadSubScreen::Refresh});
  SafeSubscribe({*scrollView, ui::ScrollEvents::ProgressChanged}, {this, &SquadSubScreen::RefreshHeader});
  SafeSubscribe(subsHeaderButton->Click(), {this, &SquadSubScreen::OnSubsHeaderClick});
  SafeSubscribe(lockedSubsHeaderButton->Click(), {this, &SquadSubScreen::OnSubsHeaderClick});
  SafeSubscribe(formationButton->Click(), {this, &SquadSubScreen::OpenFormations});
  SafeSubscribe(closeFormationButton->Click(), {this, &SquadSubScreen::CloseFormations});
  SafeSubscribe(formationBackDisabler->Click(), {this, &SquadSubScreen::CloseFormations});
  SafeSubscribe({*App(), ui::KeyboardEvents::Down}, OnBackKey({this, &SquadSubScreen::OnKeyDown}));
  SafeSubscribe({*lineup, ui::DraggableAddon::DragStarting}, {this, &SquadSubScreen::OnPitchDrag});
  SafeSubscribe({*substitutesList, ui::DraggableAddon::DragStarting}, {this, &SquadSubScreen::OnSubstituteDrag});
  SafeSubscribe({*this, ui::DropTargetAddon::DropAcceptedEvent}, {this, &SquadSubScreen::OnDrop});
  // The youth card has its own handler, as a drop there brings in a filler player through
  // SwapWithYouthPlayer rather than swapping two players of the squad.
  SafeSubscribe({*youthPlayerCard, ui::DropTargetAddon::DropAcceptedEvent},
                {this, &SquadSubScreen::OnDropOnYouthPlayer});
  SafeSubscribe({*lineup, ListItemProxy::ListItemClicked}, {this, &SquadSubScreen::OnPitchCardClick});
  SafeSubscribe(*substitutesList, substitutesList->ItemClicked, {this, &SquadSubScreen::OnSubstituteClick});
  SafeSubscribe(playButton->Click(), {this, &SquadSubScreen::OnPlay});
  youthPlayerCard->AddComponentOnce<ui::DropTargetAddon>();

  if (auto* header = HeaderControl::I()) {
    // Boosters are shown and the weekly buffs hidden for as long as this screen lives; OnDestroy
    // puts both back.
    header->SetItemState(HeaderItems::StaminaBoosters, true, true);
    header->SetItemState(HeaderItems::WeeklyBuffs, false, false);
  }
  if (ui::Application::IsInPlayMode())
    AddComponentOnce<SquadTutorialAddon>()->SetUp(*substitutesList, *lineup, *scrollView, *subsHeaderButton);
}

void SquadSubScreen::OnDestroy() {
  UiSubScreen::OnDestroy();
  // Done on leaving rather than on opening, since RefreshSubstitutes puts new players first and
  // they should keep that place while the user looks at them.
  SquadModel::Instance().MarkNewPlayersAsSeen();
  // The steps of these tweens use a bare `this`, so none may run on after the screen.
  for (const auto& animation : {formationAnimation, recommendedPlayersAnimation, scrollAnimation})
    if (animation) animation->Stop();
  if (auto* header = HeaderControl::I()) {
    header->RestoreItemState(HeaderItems::StaminaBoosters);
    header->RestoreItemState(HeaderItems::WeeklyBuffs);
    // Undoes what ShowWithSquadNotReady did to the back button. In the ordinary mode it was never
    // changed here.
    if (IsSquadNotReadyMode()) header->RestoreBackButtonState();
  }
  if (auto* main = MainScreen::Instance()) main->Navigation().Toggle(true, true);
  // Clears the mode if the screen goes away without Leave. After Leave it is not touched here:
  // OnBack has cleared it already, and otherwise it remains for whoever got the answer.
  if (IsSquadNotReadyMode() && !isLeaving) SquadModel::Instance().ClearSquadNotReadyMode();
}

// --- What it shows ---------------------------------------------------------------------------------------------------

void SquadSubScreen::Refresh() {
  // New data could put another player on the card that is being carried. So an update during a
  // drag is just noted, and EndDrag runs it afterwards.
  isOutdated = isCarrying;
  if (isCarrying) return;
  const auto& squad = SquadModel::Instance();
  if (const auto& user = model::UserModel::Instance().Data()) {
    teamEmblem->Initialize(user->clubData);
    teamLabel->SetText(content::ToUpper(user->clubData.name));
    playerNameLabel->SetText(model::UserModel::ShownName(user->userName));
  }
  const int32_t ovr = squad.OverallQualityOnPitchFloored();
  // Pads to two digits: 7 becomes 07.
  ovrLabel->SetText((ovr < 10 ? "0" : "") + std::to_string(ovr));

  const auto formation = squad.Formation();
  lineup->SetData(std::make_shared<LineupListItem::ItemData>(squad.PlayersOnPitch(), formation));
  if (formation != previousSquadFormation) {
    const auto& cards = lineup->FormationLayout()->ListItems();
    if (formationGroup->Clickable()) cards.front()->SetSmartAlpha(0);  // the goalkeeper stands behind the picker
    // Begins at 1, because the goalkeeper comes first and keeps his place in a change of
    // formation.
    for (size_t i = 1; i < cards.size(); ++i) dynamic_cast<PlayerCardControl&>(*cards[i]).DoBounceAnimation();
  }
  previousSquadFormation = formation;
  formationLabel->SetText(std::string(model::SquadFormationUtil::GetInfo(formation).name));
  formationsList->SetSelectedData(formation);
  if (IsSquadNotReadyMode()) {
    playButton->SetEnabled(squad.IsSquadReady());
    playButton->SetClickable(squad.IsSquadReady());
  }
  RefreshSubstitutes();
}

void SquadSubScreen::RefreshSubstitutes() {
  auto players = SquadModel::Instance().SubstitutePlayers();
  // New players come first, then the higher rating: a new one with 60 gives (false, -60), which
  // sorts before (true, -80) of a known one with 80. Equals keep the order of the model.
  std::ranges::stable_sort(players, [](const auto& a, const auto& b) {
    return std::pair(!a->isNew, -a->Ovr()) < std::pair(!b->isNew, -b->Ovr());
  });
  substitutesList->SetDataProvider(ui::MakeDataList(players));
  noSubstitutesLabel->SetVisibleAndIncludeInLayout(players.empty());
}

// Tells whether the header button leads down to the substitutes or back up to the squad. It turns
// at half a screen, or at the end of the way if that comes sooner. With a height of 1000 and
// content of 1300 the way is 300: at 200 it still leads down, at 300 it leads up. If nothing can
// be scrolled, the last test keeps it pointing down.
bool SquadSubScreen::SubsButtonShowsSubs() const {
  constexpr float Tolerance = 1;
  const float height = scrollView->Size().height, scrolled = -scrollView->ContentHolder().Y();
  const float way = scrollView->ContentHolder().Size().height - height;  // short where there are few
  return scrolled < 0.5f * height && (scrolled < way - Tolerance || scrolled <= 0);
}

void SquadSubScreen::RefreshHeader() {
  const bool showsSubs = SubsButtonShowsSubs();
  subsHeaderLabel->SetText(
      QvLocalization::Get(showsSubs ? "SquadSubScreen_SubstitutesLabel" : "SquadSubScreen_SquadLabel"));
  subsHeaderLabel->SetColor(showsSubs ? UiColor::White : UiColor::Black);
  subsHeaderBack->SetColor(showsSubs ? SubsButtonColor : UiColor::White);
  subsDownImage->SetVisibleAndIncludeInLayout(showsSubs);
  subsUpImage->SetVisibleAndIncludeInLayout(!showsSubs);

  // The header button moves with the content. Once it has reached the height of its locked twin,
  // the twin is shown and takes the clicks in its place, so the header seems to stick.
  const bool isPinned = subsHeaderButton->GlobalPosition().y <= lockedSubsHeaderButton->GlobalPosition().y;
  subsHeaderButton->SetAlpha(isPinned ? 0 : 1);
  subsHeaderButton->SetClickable(!isPinned);
  SetShown(*lockedSubsHeaderButton, isPinned);
}

void SquadSubScreen::OnSubsHeaderClick() {
  // A spring that is still running would pull against the scroll that starts here.
  if (auto* spring = scrollView->GetComponent<ui::SpringAddon>()) spring->StopSpringAnimation();
  if (SubsButtonShowsSubs()) return scrollView->ScrollToTarget(*subBackImage, ui::ScrollToTargetType::Start);
  scrollView->ScrollToPosition({0, 0});
}

// --- Cards that are dragged ------------------------------------------------------------------------------------------

void SquadSubScreen::OnPitchDrag(ui::EventArgument& argument) {
  auto* card = argument.OriginalTarget<PlayerCardControl>();
  if (!card || !card->PlayerData()) return;
  const auto position = SquadModel::Instance().GetPositionThatPlayerCurrentlyOccupy(card->PlayerData()->playerId);
  // A player without a position on the pitch has nothing to recommend for, and no drag is noted.
  if (!position) return;
  isCarrying = true;
  Recommend(*position);
  Highlight(*card->PlayerData());
  card->DoTapAnimation();
}

void SquadSubScreen::OnSubstituteDrag(ui::EventArgument& argument) {
  auto* card = argument.OriginalTarget<PlayerCardControl>();
  if (!card || !card->PlayerData()) return;
  isCarrying = true;
  if (scrollAnimation) scrollAnimation->Stop();
  // Brings the pitch into view while the card is carried, since the places to drop it are up
  // there.
  scrollAnimation = Tween(scrollView->Progress().y, 0, 0.3f, [this](float y) { scrollView->SetProgress({0, y}); });
  Highlight(*card->PlayerData());
  card->DoTapAnimation();
}

// Offers up to four substitutes for the position of the player who is being carried. In the mode
// for one match a youth player may join them if none of the four can fill it.
void SquadSubScreen::Recommend(PositionOnPitch position) {
  auto& squad = SquadModel::Instance();
  auto players = squad.SubstitutePlayers();
  // Sorted downwards by the tuple, so the earlier fields outweigh the rating: someone who can play
  // and fits the position with 60 comes before one with 80 who doesn't fit.
  std::ranges::stable_sort(players, std::greater(), [position](const auto& player) {
    const bool fits = player->CanPlayInPosition(position);
    return std::tuple(player->CanPlay(), fits, fits && player->IsAcceptablePosition(position),
                      player->OvrOnPosition(position));
  });
  if (players.size() > MaxRecommended) players.resize(MaxRecommended);

  std::shared_ptr<PlayerDataWrapper> filler;
  const auto fits = [position](const auto& player) { return player->CanPlayInPosition(position); };
  // Looking at the four that are left is enough, since a player who can play and fits is sorted
  // ahead of those who can't or don't.
  const bool isFilled = std::ranges::any_of(players, [&](const auto& each) { return each->CanPlay() && fits(each); });
  if (IsSquadNotReadyMode() && squad.FillerPlayers() && !isFilled) {
    const auto found = std::ranges::find_if(*squad.FillerPlayers(), [&](const auto& youth) {
      return fits(youth) && !squad.IsPlayerOnPitch(youth->playerId);
    });
    if (found != squad.FillerPlayers()->end()) filler = *found;
  }
  youthPlayerCard->SetVisible(filler != nullptr);
  youthPlayerCard->SetClickable(filler != nullptr);
  if (filler) {
    youthPlayerCard->SetData(filler);
    youthPlayerCard->SetHighlighted(true, false);
    // The youth card takes one of the four places, so the weakest recommendation gives way.
    if (players.size() >= MaxRecommended) players.resize(MaxRecommended - 1);
  }

  recomendedList->SetDataProvider(ui::MakeDataList(players));
  for (size_t i = 0; i < players.size(); ++i) {
    auto* card = dynamic_cast<PlayerCardControl*>(recomendedList->GetListItem(int(i)));
    if (!card) continue;
    card->AddComponentOnce<ui::DropTargetAddon>();
    const bool isAcceptable = players[i]->IsAcceptablePosition(position);
    // The first flag marks a place where he may play, the second one that is also acceptable.
    // Highlight uses the same two flags on the pitch.
    card->SetHighlighted(isAcceptable || fits(players[i]), isAcceptable);
  }
  isRecommending = true;
  AtTop([this] {
    if (isRecommending) ToggleRecommended(true);  // he may have been let go meanwhile
  });
}

void SquadSubScreen::Highlight(const PlayerDataWrapper& player) {
  for (auto* card : lineup->GetPlayerCardControlsForPositions(player.canPlayPositionsOnPitch))
    card->SetHighlighted(true, false);
  // Runs second on purpose: a position in both lists ends up marked as acceptable.
  for (auto* card : lineup->GetPlayerCardControlsForPositions(player.acceptablePositionsOnPitch))
    card->SetHighlighted(true, true);
}

void SquadSubScreen::ClearHighlight() {
  if (!lineup->FormationLayout()) return;
  lineup->FormationLayout()->ForEach<PlayerCardControl>(
      [](PlayerCardControl& card) { card.SetHighlighted(false, false); });
}

// The long press itself starts the drag, so a finger that is held still lifts the card before it
// moves.
void SquadSubScreen::OnCardHeld(ui::EventArgument& argument) {
  ui::DragEventContext context;
  argument.CurrentTarget<PlayerCardControl>()->Dispatch(ui::DragEvents::DragStarted, &context);
}

void SquadSubScreen::OnCardReleased(ui::EventArgument& argument) {
  auto* card = argument.CurrentTarget<PlayerCardControl>();
  if (!card) return;
  // What was carried somewhere has been dropped by now. This was a long tap, or a card that just comes back.
  const bool isTapped = isCarrying && ui::MouseEvents::Release.GetContext(argument).button == ui::MouseButton::Left;
  const base::Value player = card->Data();  // it may get another one now
  ui::DragEventContext context;
  card->Dispatch(ui::DragEvents::DragEnded, &context);
  Dispatch(SquadItemReleased);
  // EndDrag has set this if the card was lifted. Taking the value also resets it for the next
  // release.
  if (std::exchange(wasCarried, false))
    card->DoBounceAnimation();
  else
    card->DoReleaseAnimation();
  if (isTapped) OpenPlayer(player);
}

// Runs twice for a drop on a card: from the drop handler, then from DragEnded. The second call
// finds the flags cleared, and `|=` keeps it from wiping the wasCarried of the first. isCarrying
// must be false before Refresh, which would otherwise put itself off again.
void SquadSubScreen::EndDrag() {
  wasCarried |= isCarrying;
  isCarrying = isRecommending = false;
  // The group may never have opened: a substitute was dragged, or the card was let go before the
  // scroll reached the top.
  if (recommendedPlayersGroup->Clickable()) ToggleRecommended(false);
  ClearHighlight();
  if (isOutdated) Refresh();
}

void SquadSubScreen::OnDrop(ui::EventArgument& argument) {
  argument.Consume();
  const Drop drop(argument);
  if (!drop.IsOfCards()) return EndDrag();
  // Copied as strings, because EndDrag may refresh the lists and the cards would then name other
  // players.
  const std::string dragged = drop.dragged->PlayerData()->playerId, target = drop.target->PlayerData()->playerId;
  EndDrag();  // the cards may get other players
  auto& squad = SquadModel::Instance();
  // A card dropped on its own player changes nothing in the model and merely bounces.
  if (dragged != target && IsSquadNotReadyMode()) squad.SwapPlayersInSquadNotReadyMode(dragged, target);
  if (dragged != target && !IsSquadNotReadyMode()) squad.SwapPlayers(dragged, target);
  drop.Bounce();
}

void SquadSubScreen::OnDropOnYouthPlayer(ui::EventArgument& argument) {
  argument.Consume();
  const Drop drop(argument);
  if (!drop.IsOfCards()) return EndDrag();
  const std::string dragged = drop.dragged->PlayerData()->playerId, target = drop.target->PlayerData()->playerId;
  EndDrag();
  SquadModel::Instance().SwapWithYouthPlayer(dragged, target);
  drop.Bounce();
}

// --- What opens over the pitch ---------------------------------------------------------------------------------------

void SquadSubScreen::AtTop(base::Callback<void()> action) {
  if (auto* spring = scrollView->GetComponent<ui::SpringAddon>()) spring->StopSpringAnimation();
  if (scrollView->Progress().y == 0) return action();
  scrollView->ScrollToPosition({0, 0}, std::move(action));
}

void SquadSubScreen::ToggleNavigation(bool isShown, bool isAnimated) {
  // Toggle takes the opposite flag, whether to skip the animation; OnDestroy passes true there to
  // bring the navigation back at once.
  if (auto* main = MainScreen::Instance()) main->Navigation().Toggle(isShown, !isAnimated);
}

void SquadSubScreen::OpenFormations() {
  AtTop([this] { ToggleFormations(true); });
}

void SquadSubScreen::OnKeyDown() {
  const bool isOpen = formationGroup->Clickable() && App()->Popups().NothingIsOpened();
  // In the mode for one match the back key arrives through the header at OnBack, so handling it
  // here as well would answer one press twice.
  if (isOpen && !IsSquadNotReadyMode()) CloseFormations();
}

// Fades between the formation picker and the things it covers. The navigation is left alone in the
// mode for one match, where it stays hidden throughout.
void SquadSubScreen::ToggleFormations(bool isShown) {
  if (!IsSquadNotReadyMode()) ToggleNavigation(!isShown, true);
  if (isShown) formationsList->ScrollToSelected(ui::ScrollToSelectedKind::ScrollUntilCentered);
  // Two fades at once would write the same alphas in turn and flicker.
  if (formationAnimation) formationAnimation->Stop();
  formationAnimation = Tween(isShown ? 0 : 1, isShown ? 1 : 0, 0.2f, [this](float shown) {
    formationGroup->SetSmartAlpha(shown);
    formationButton->SetSmartAlpha(1 - shown);
    substitutesList->SetSmartAlpha(1 - shown);
    noSubstitutesLabel->SetAlpha(1 - shown);
    subsHeaderButton->SetAlpha(1 - shown);
    // Looked up at each step rather than kept, since picking a formation gives the lineup new data
    // while the fade may still be running.
    if (auto* goalkeeper = lineup->FormationLayout()->ListItems().front()) goalkeeper->SetSmartAlpha(1 - shown);
    if (IsSquadNotReadyMode()) squadNotReadyGroup->SetSmartAlpha(1 - shown);
  });
  // Switched at once and not at the end of the fade, so that Clickable() tells the new state right
  // away and a fading control takes no more clicks.
  formationGroup->SetClickable(isShown);
  formationButton->SetClickable(!isShown);
  if (IsSquadNotReadyMode()) squadNotReadyGroup->SetClickable(!isShown);
}

void SquadSubScreen::ToggleRecommended(bool isShown) {
  if (!IsSquadNotReadyMode()) ToggleNavigation(!isShown, true);
  if (recommendedPlayersAnimation) recommendedPlayersAnimation->Stop();
  recommendedPlayersAnimation = Tween(isShown ? 0 : 1, isShown ? 1 : 0, 0.2f, [this](float shown) {
    recommendedPlayersGroup->SetSmartAlpha(shown);
    substitutesList->SetSmartAlpha(1 - shown);
    noSubstitutesLabel->SetAlpha(1 - shown);
    subsHeaderButton->SetAlpha(1 - shown);
    if (IsSquadNotReadyMode()) squadNotReadyGroup->SetSmartAlpha(1 - shown);
  });
  // EndDrag reads this to know that the group is open, even while it is still fading in.
  recommendedPlayersGroup->SetClickable(isShown);
  if (IsSquadNotReadyMode()) squadNotReadyGroup->SetClickable(!isShown);
}

void SquadSubScreen::OnPitchCardClick(ui::EventArgument& argument) {
  OpenPlayer(ListItemProxy::ListItemClicked.GetContext(argument).listItem->Data());
}

void SquadSubScreen::OpenPlayer(const base::Value& data) {
  const auto* player = ui::FindData<PlayerDataWrapper>(data);
  // Leaves out empty cards, and during the swap tutorial a tap opens nobody.
  if (!player || TutorialModel::Instance().IsInProgress(TutorialType::SwapPlayer)) return;
  App()->Popups().Open<PlayerPopup>(data.As<std::shared_ptr<PlayerDataWrapper>>());

  services::AnalyticsEvent event(PlayerTappedEvent);
  event.Add("current_stamina", player->currentStamina);
  event.Add("max_stamina", PlayerDataWrapper::MaxStamina);
  event.Add("isOnWrongPosition", player->OnWrongPosition());
  services::QvAnalytics::Track(event);
}

// --- A lineup for one match ------------------------------------------------------------------------------------------

void SquadSubScreen::ShowWithSquadNotReady(base::Callback<void(bool)> onCloseCallback) {
  onSquadNotReady = std::move(onCloseCallback);
  SetShown(*squadNotReadyGroup, true);
  ToggleNavigation(false, false);
  if (auto* header = HeaderControl::I()) header->SetBackButtonState(true, true, {this, &SquadSubScreen::OnBack});
  // Needed again here, because the play button follows the readiness of the squad in this mode
  // alone.
  Refresh();
}

void SquadSubScreen::Leave(bool isPlaying) {
  // Set before the callback, which may close the screen: OnDestroy reads it to decide about the
  // mode.
  isLeaving = true;
  if (onSquadNotReady) onSquadNotReady(isPlaying);
}

// Of the header, which also takes the phone's key.
void SquadSubScreen::OnBack() {
  // The first press closes an open picker, and the next one leaves.
  if (formationGroup->Clickable()) return CloseFormations();
  // Cleared before the callback runs, so whoever hears false finds the ordinary squad again.
  SquadModel::Instance().ClearSquadNotReadyMode();
  Leave(false);
}

}  // namespace screens
