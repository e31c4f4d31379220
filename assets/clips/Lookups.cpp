/*
 * Makes sure that the set of clips leaves no gap in what is asked of it: names, locomotion, play
 * with the ball, special actions and goalkeepers' moves. CheckLookups turns the clips into
 * animation nodes, adds a mirrored clone of each, and then asks for one combination of metadata
 * after another until all are found or the first gap throws. The checks only read the two lists of
 * nodes, so their order decides nothing but which gap is reported first. Numbers are compared
 * exactly, so metadata must hold the very values listed here.
 */
#include "assets/clips/ClipTable.h"
#include "assets/clips/Validator.h"
#include "base/Exception.h"
#include "base/Text.h"
#include "football/animation/DravelPlayerConsts.h"
#include "football/animation/FootballerAnimationNode.h"
#include "football/animation/GoalkeeperAnimationNode.h"

namespace clips {

using namespace football;

namespace {

// Asks for clips as the selectors do, the mirrored ones among them.
class LookupCheck {
 public:
  explicit LookupCheck(const std::vector<Clip>& clips) {
    // A clip gets a node for each kind of metadata that it has; one with neither is passed over
    // without a word.
    for (const Clip& clip : clips) {
      if (clip.footballer) footballers.emplace_back(clip.animation, *clip.footballer, false);
      if (clip.goalkeeper) keepers.emplace_back(clip.animation, *clip.goalkeeper, false);
    }
    // The count is taken before the loop because the list grows within it. Access goes by index,
    // as push_back may move the nodes to other memory. Afterwards the first half holds the
    // originals and the second half their clones in the same order: 3 clips become nodes 0 to 2
    // and 3 to 5.
    const auto mirror = [](auto& nodes) {
      for (size_t i = 0, count = nodes.size(); i < count; ++i) {
        auto mirrored = nodes[i].MirroredClone();
        nodes.push_back(std::move(mirrored));
      }
    };
    mirror(footballers);
    mirror(keepers);
  }

  void CheckAll() const {
    CheckNames();
    CheckLocomotion();
    CheckBallPlay();
    CheckActions();
    CheckKeepers();
  }

 private:
  using M = FootballerAnimationMetadata;
  using K = GoalkeeperAnimationMetadata;
  using enum SpeedCategory;

  // All conditions of `fits` have to be met by one and the same node, mirrored or not. Some
  // requests below share a text, so the message alone doesn't always tell which variant is
  // missing.
  template <class Fits>
  void Need(const std::string& what, Fits fits) const {
    if (!std::ranges::any_of(footballers, [&](const auto& node) { return fits(node.Metadata()); }))
      throw base::Exception("There is no clip for " + what);
  }
  template <class Fits>
  void NeedKeeper(const std::string& what, Fits fits) const {
    if (!std::ranges::any_of(keepers, [&](const auto& node) { return fits(node.Metadata()); }))
      throw base::Exception("There is no goalkeeper's clip for " + what);
  }
  static std::string Number(float value) { return base::ToText(value); }

  void CheckNames() const {
    for (const char* name : {"fwd_s00_a000", "back-fwd_s0505_a180", "back-fwd_s0505_a000", "block_s30_bd000_h00_far"})
      Need(name, [&](const M& m) { return m.animationName == name; });
    NeedKeeper("gk-move-mid-fwd_s00", [](const K& k) { return k.animationName == "gk-move-mid-fwd_s00"; });
    const auto compare = [](const auto& a, const auto& b) { return a.Name() < b.Name(); };
    // Only the first half is taken, where the constructor left the originals, so that no clone
    // counts as a double of its clip. Sorting a copy leaves the order of the member alone, and
    // brings equal names next to each other for the loop below.
    std::vector<FootballerAnimationNode> sorted(footballers.begin(),
                                                footballers.begin() + ptrdiff_t(footballers.size() / 2));
    std::ranges::sort(sorted, compare);
    for (size_t i = 1; i < sorted.size(); ++i)
      if (sorted[i].Name() == sorted[i - 1].Name())
        throw base::Exception("Two clips have the name " + sorted[i].Name());
  }

  void CheckLocomotion() const {
    // Standing is no direction.
    constexpr float Standing = 1000;
    // For Standing only the speed counts and the direction in the metadata is ignored. The other
    // way round, 0 means moving straight ahead, so a clip that starts from Stop doesn't meet it
    // even if its inDirection is 0.
    const auto starts = [](const M& m, float direction) {
      return direction == Standing ? m.inSpeed == Stop : m.inSpeed != Stop && m.inDirection == direction;
    };
    const auto ends = [](const M& m, float direction) {
      return direction == Standing ? m.outSpeed == Stop : m.outSpeed != Stop && m.outDirection == direction;
    };
    // All 25 pairs are needed, from standing to standing among them. Between moving ends any speed
    // but Stop will do.
    for (const float in : {Standing, 0.0f, 90.0f, -90.0f, 180.0f})
      for (const float out : {Standing, 0.0f, 90.0f, -90.0f, 180.0f})
        Need("going from " + Number(in) + " to " + Number(out),
             [&](const M& m) { return m.IsLocomotion() && starts(m, in) && ends(m, out); });

    // Steady motion exists at exactly these speeds only.
    const std::pair<float, std::vector<SpeedCategory>> steady[] = {
        {0, {Stop, Walk, Jog, Run, Sprint}}, {180, {Walk, Jog, Run}}, {90, {Walk, Jog}}, {-90, {Walk, Jog}}};
    // Twelve pairs of direction and speed are asked for with and without `isNear`, save the
    // sprint, which is only needed without: 23 requests. Stop is listed under direction 0, so a
    // standing loop must have an outDirection of 0 though it goes nowhere.
    for (const auto& [direction, speeds] : steady)
      for (const SpeedCategory speed : speeds)
        for (const bool guards : {false, true}) {
          if (guards && speed == Sprint) continue;
          Need("steady motion towards " + Number(direction) + " at " + base::ToText(speed), [&](const M& m) {
            return m.IsLocomotion() && m.isNear == guards && m.loop && !m.accelerate && m.inSpeed == speed &&
                   m.outSpeed == speed && m.outDirection == direction && m.lookAtDirection == 0;
          });
        }
    // 180 and -180 are separate requests here, because the comparison is exact.
    for (const SpeedCategory speed : {Stop, Walk, Jog, Run, Sprint})
      for (const float turn : {45, 90, 135, 180, -45, -90, -135, -180})
        Need("a turn by " + Number(turn) + " at " + base::ToText(speed), [&](const M& m) {
          return m.IsLocomotion() && m.inSpeed == speed && m.outSpeed == speed && m.outOrientation == turn;
        });
  }

  void CheckBallPlay() const {
    for (const bool stands : {true, false}) {
      const std::string start = stands ? " from standing" : " in motion";
      // Each request that uses this is made twice: for clips from Stop, and for clips from
      // whatever other speed.
      const auto begins = [stands](const M& m) { return (m.inSpeed == Stop) == stands; };
      for (const float turn : {0, 45, 90, 135, 180, -45, -90, -135, -180})
        Need("a dribble by " + Number(turn) + start, [&](const M& m) {
          return m.ballContactType == BallContactType::Dribble && begins(m) && m.outSpeed == Run &&
                 m.outOrientation == turn;
        });
      for (const SpeedCategory speed : {Stop, Walk, Jog, Run, Sprint}) {
        const std::string to = " to " + base::ToText(speed) + start;
        Need("running with the ball" + to, [&](const M& m) {
          return m.ballContactType == BallContactType::DribbleNoContact && begins(m) && m.outSpeed == speed;
        });
        // A dribble with a contact isn't needed at Walk, but running with the ball is, hence the
        // skip stands between the two requests.
        if (speed == Walk) continue;
        Need("a dribble" + to, [&](const M& m) {
          return m.ballContactType == BallContactType::Dribble && begins(m) && m.outSpeed == speed &&
                 m.outOrientation == 0;
        });
      }
      for (const int32_t height : DravelPlayerConsts::TrapHeightIndexes)
        Need("a trap at height " + std::to_string(height) + start, [&](const M& m) {
          return m.ballContactType == BallContactType::Trap && begins(m) && m.ballContactHeightIndex == height;
        });
      for (const int32_t height : DravelPlayerConsts::KickHeightIndexes) {
        if (!stands && (height == 2 || height == 4)) continue;  // volleys may follow any motion
        // Six directions, each flat and lofted, make 12 kicks for one height and start.
        for (const float direction : {0, 45, 90, 180, -45, -90})
          for (const bool lofted : {false, true})
            Need("a kick towards " + Number(direction) + " at height " + std::to_string(height) + start,
                 [&](const M& m) {
                   return m.ballContactType == BallContactType::Kick && begins(m) &&
                          m.ballContactHeightIndex == height && m.kickDirection == direction && m.kickLofted == lofted;
                 });
      }
    }
    Need("a spin", [](const M& m) { return m.trickType == TrickType::Spin; });
    for (const float direction : {0, 90, -90, 180})
      Need("a block while moving towards " + Number(direction), [&](const M& m) {
        return m.ballContactType == BallContactType::Block && m.inSpeed != Stop && m.inDirection == direction;
      });
    Need("a block from standing",
         [](const M& m) { return m.ballContactType == BallContactType::Block && m.inSpeed == Stop; });
    for (const auto& [type, turn] :
         std::to_array<std::pair<BallContactType, float>>({{BallContactType::StandingTackle, 0},
                                                           {BallContactType::StandingTackle, 45},
                                                           {BallContactType::StandingTackle, -45},
                                                           {BallContactType::SlideTackle, 0},
                                                           {BallContactType::CornerKick, 0},
                                                           {BallContactType::FreeKick, 0}}))
      Need(base::ToText(type), [&](const M& m) { return m.ballContactType == type && m.outOrientation == turn; });
  }

  void CheckActions() const {
    // The loop follows the names of the enum, so an action that is added there needs a clip that
    // ends without a turn.
    for (const auto& [action, name] : EnumNames(PlayerSpecialActionType()))
      if (action != PlayerSpecialActionType::None)
        Need(std::string(name), [&](const M& m) { return m.specialActionType == action && m.outOrientation == 0; });
    for (int variant = 0; variant < WallVariants; ++variant)
      for (const auto action : {PlayerSpecialActionType::DefenseWallIdle, PlayerSpecialActionType::DefenseWallJump})
        Need("place " + std::to_string(variant) + " of a wall",
             [&](const M& m) { return m.specialActionType == action && m.animationVariantSeed == variant; });
    for (const auto attitude : {PlayerCelebrationAttitude::Disappointed, PlayerCelebrationAttitude::Cheerful})
      for (const float turn : {0, 90, -90, 180})
        Need(base::ToText(attitude),
             [&](const M& m) { return m.celebrationAttitude == attitude && m.outOrientation == turn; });
  }

  void CheckKeepers() const {
    // Sides run evenly about 0 and heights go up in steps of 2. If DiveSides and DiveHeights were
    // both 3, sides would be -2 to 2 and heights 0, 2 and 4: 15 dives for each of the two contact
    // types.
    for (const auto type : {GoalkeeperBallContactType::Catch, GoalkeeperBallContactType::Deflect})
      for (int side = 1 - DiveSides; side < DiveSides; ++side)
        for (int height = 0; height < 2 * DiveHeights; height += 2)
          NeedKeeper("a dive to side " + std::to_string(side) + ", height " + std::to_string(height), [&](const K& k) {
            return k.ballContactType == type && k.ballContactSideDistance == side && k.ballContactHeight == height;
          });
    for (const int side : {-1, 1})
      NeedKeeper("a collect", [&](const K& k) {
        return k.ballContactType == GoalkeeperBallContactType::Collect && k.ballContactSideDistance == side;
      });
    NeedKeeper("a cover", [](const K& k) { return k.ballContactType == GoalkeeperBallContactType::BlockCover; });
    // From waiting to running out and to a sidestep, and back, in both stances.
    for (const auto stance : {GoalkeeperStance::Low, GoalkeeperStance::Mid}) {
      NeedKeeper("waiting", [&](const K& k) { return k.loop && k.outSpeed == 0 && k.stance == stance; });
      // Each way to move needs three clips: setting off, keeping on and stopping. For 4.5 these go
      // from 0 to 4.5, from 4.5 to 4.5 and from 4.5 to 0. The direction isn't compared at an end
      // that stands still. Three ways in two stances make 18 requests.
      for (const auto& [speed, direction] : {std::pair(4.5f, 0.0f), std::pair(3.0f, 90.0f), std::pair(3.0f, -90.0f)})
        for (const auto& [from, to] : {std::pair(0.0f, speed), std::pair(speed, speed), std::pair(speed, 0.0f)})
          NeedKeeper("moving towards " + Number(direction), [&](const K& k) {
            return k.ballContactType == GoalkeeperBallContactType::None && k.stance == stance && k.inSpeed == from &&
                   k.outSpeed == to && (k.inDirection == direction || from == 0) &&
                   (k.outDirection == direction || to == 0);
          });
    }
  }

  std::vector<FootballerAnimationNode> footballers;
  std::vector<GoalkeeperAnimationNode> keepers;
};

}  // namespace

void CheckLookups(const std::vector<Clip>& clips) { LookupCheck(clips).CheckAll(); }

}  // namespace clips
