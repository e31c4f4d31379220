/*
 * Records how the ball was met at dribbles, kicks and traps, counts what the animation solvers
 * find, and turns both into metrics and a console text. Initialize empties the records, Listen
 * attaches the two handlers that fill them during a match, and DeliverCollectedData reads them
 * out. The handler for contacts relies on the order of the three kinds in the contacts array.
 */
#include "football/diagnostics/AnimationEngineStatTracker.h"

#include "football/animation/FootballerAnimationCommandGenerator.h"
#include "football/diagnostics/TablePrettyPrinter.h"
#include "football/match/FootballMatchConfig.h"
#include "football/match/FootballMatchContext.h"
#include "football/match/FootballMatchEventHub.h"
#include "football/match/FootballPlayer.h"
#include "platform/Console.h"

namespace football {
namespace {

using Contact = AnimationEngineStatTracker::Contact;

std::string Heading(bool value) { return value ? "True" : "False"; }

// Distance, and whether it will do.
using Judge = std::pair<float, bool> (*)(const Contact& contact);

std::pair<float, bool> JudgeBall(const Contact& contact) {
  return {contact.ballContact.contactDistance.Length(), contact.ballContact.contactAcceptable};
}

std::pair<float, bool> JudgeSliding(const Contact& contact) {
  return {contact.sliding.slidingSpeed, contact.sliding.slidingAcceptable};
}

// The judge gives both the number shown and the filter, so the same contacts can make one table
// for the ball's offset and another for sliding. A kind with nothing left to show adds no text at
// all.
void AppendContacts(std::string& text, const AnimationEngineStatTracker::ContactsOfKind& kind, Judge judge,
                    bool errorsOnly) {
  // Filtered as a copy, since the collected contacts are needed again for the other table.
  std::vector<Contact> shown = kind.contacts;
  if (errorsOnly) std::erase_if(shown, [&](const Contact& contact) { return judge(contact).second; });
  if (shown.empty()) return;
  AppendTable(text, shown)
      .AddColumn("Time", [](const Contact& contact) { return base::ToFixed(contact.time, 2); })
      .AddColumn("Player ID", [](const Contact& contact) { return std::to_string(contact.playerId.id); })
      .AddColumn(kind.title + " contact successful",
                 [&](const Contact& contact) { return Heading(judge(contact).second); })
      .AddColumn("Distance", [&](const Contact& contact) { return base::ToFixed(judge(contact).first, 2); })
      .Finish();
  text += "----\n\n";
}

template <class Value>
std::vector<float> Select(const std::vector<Contact>& contacts, Value value) {
  std::vector<float> values;
  for (const Contact& contact : contacts) values.push_back(value(contact));
  return values;
}

}  // namespace

// Only the lists inside the kinds are emptied, as the titles are set just once, where the array is
// declared. The records go before the base class begins with the new match, so that two matches
// don't mix.
void AnimationEngineStatTracker::Initialize(FootballMatch& match) {
  for (ContactsOfKind& kind : contacts) kind.contacts.clear();
  solverUses.clear();
  MetricsCollector::Initialize(match);
}

// Detaches first, so that listening twice to the same match doesn't count each contact double.
// Without a command generator only contacts are collected.
void AnimationEngineStatTracker::Listen(FootballMatchContext& match) {
  StopListening(match);
  match.eventHub->OnBallAnimationEvent += {this, &AnimationEngineStatTracker::OnBallAnimationEvent};
  if (match.footballerCommandGenerator)
    match.footballerCommandGenerator->OnSolverUsed += {this, &AnimationEngineStatTracker::ReportSolverUse};
}

void AnimationEngineStatTracker::StopListening(FootballMatchContext& match) {
  match.eventHub->OnBallAnimationEvent -= {this, &AnimationEngineStatTracker::OnBallAnimationEvent};
  if (match.footballerCommandGenerator)
    match.footballerCommandGenerator->OnSolverUsed -= {this, &AnimationEngineStatTracker::ReportSolverUse};
}

// Contacts that were given up say nothing: the ball is elsewhere.
void AnimationEngineStatTracker::OnBallAnimationEvent(BaseFootballPlayer& player, const AnimationEvent&,
                                                      const BallContactDescriptor& descriptor) {
  const auto* footballer = dynamic_cast<const FootballPlayer*>(&player);
  // The current command is tested here because GetPlayerSlidingForBallContact can't do without
  // one.
  if (!footballer || !descriptor.isSuccessfulContact || !footballer->AnimationController().CurrentCommand()) return;
  const BallContactType type = descriptor.ballContactType;
  ContactsOfKind* kind = nullptr;
  // The places follow the titles in the header: dribble, kick, trap. A contact of another type
  // finds no kind and is dropped.
  if (type == BallContactType::Dribble) kind = &contacts[0];
  if (IsKick(type)) kind = &contacts[1];
  if (type == BallContactType::Trap) kind = &contacts[2];
  if (!kind) return;
  const FootballMatchContext& match = player.MatchContext();
  const DravelFootballerAnimationController& body = footballer->AnimationController();
  // Distances and speeds are worked out now and stored as values, because the ball and the
  // animation move on after the event.
  kind->contacts.push_back({.playerId = player.Id(),
                            .time = match.CurrentTime().time,
                            .ballContact = ComputeBallContactDistanceForPlayer(body, *match.ballController),
                            .sliding = GetPlayerSlidingForBallContact(body)});
}

// The whole name is compared, so each operation of a solver gets an entry of its own. New ones go
// to the end, which keeps the order of first use.
void AnimationEngineStatTracker::ReportSolverUse(std::string_view solverName, bool successful) {
  auto use = std::ranges::find(solverUses, solverName, &SolverUse::solverName);
  // The iterator is taken anew from insert, as a growing vector makes the old one invalid.
  if (use == solverUses.end()) use = solverUses.insert(use, {.solverName = std::string(solverName)});
  ++(successful ? use->successes : use->failures);
}

// --- Reports ---------------------------------------------------------------------------------------------------------

void AnimationEngineStatTracker::DeliverCollectedData() {
  for (const auto& [title, all] : contacts) {
    const std::string name = "Ball offset/BallOffset" + title;
    DeliverStatistics(name + "Horizontal", Select(all, [](const Contact& contact) {
                        // The y axis points up, so x and z make the distance along the ground. An
                        // offset of (0.03, -0.02, 0.04) gives 0.05 here and -0.02 for the
                        // vertical, which keeps its sign.
                        const Vector3 distance = contact.ballContact.contactDistance;
                        return Vector2{distance.x, distance.z}.Length();
                      }));
    DeliverStatistics(name + "Vertical",
                      Select(all, [](const Contact& contact) { return contact.ballContact.contactDistance.y; }));
  }
  for (const auto& [title, all] : contacts)
    DeliverStatistics("Sliding/" + title,
                      Select(all, [](const Contact& contact) { return contact.sliding.slidingSpeed; }));
  DeliverSolverUses();
  if (const std::string text = DumpToLog(true); !text.empty())
    platform::WriteToConsole(platform::ConsoleEntry::Warning, text);
}

// A solver's operations follow its name after a stroke.
void AnimationEngineStatTracker::DeliverSolverUses() const {
  // Counts of zero are left out, so a solver that never failed has no entry among the failures.
  for (const SolverUse& use : solverUses)
    if (use.successes) Deliver("Dravel Solvers Success/" + use.solverName, size_t(use.successes));
  for (const SolverUse& use : solverUses)
    if (use.failures) Deliver("Dravel Solvers Fail/" + use.solverName, size_t(use.failures));
  // Compared by the beginning, as the recorded names go on with the operation. A solver that was
  // called but only failed still counts as used.
  for (const std::string_view solver : FootballerAnimationCommandGenerator::SolverNames)
    if (std::ranges::none_of(solverUses, [&](const SolverUse& use) { return use.solverName.starts_with(solver); }))
      Deliver("Unused solvers/" + std::string(solver), "SingleNumber", "-1");
}

std::string AnimationEngineStatTracker::DumpToLog(bool errorsOnly) const {
  // Looks at all recorded contacts, before any filter. With errorsOnly and nothing but acceptable
  // contacts the text still holds the line between the two halves.
  if (std::ranges::all_of(contacts, [](const ContactsOfKind& kind) { return kind.contacts.empty(); })) return "";
  std::string text;
  // The seed is left out when there is no match context.
  if (const FootballMatchContext* match = MatchContext())
    text = "seed: " + std::to_string(match->config->randomSeed) + "\n";
  // The tables about the ball come before the separating line, those about sliding after it, each
  // in the order of the kinds.
  for (const ContactsOfKind& kind : contacts) AppendContacts(text, kind, JudgeBall, errorsOnly);
  text += "=======================\n";
  for (const ContactsOfKind& kind : contacts) AppendContacts(text, kind, JudgeSliding, errorsOnly);
  return text + "\n";
}

}  // namespace football
