/*
 * Builds the clips in which a footballer plays the ball or runs with it. MakeKick and MakeTouch
 * turn a table row into a Play, from which PlayMaker plans the course, times the strides so that
 * the right foot is free, and aims the stroke; its take is then recorded. The take points to the
 * maker and the maker to the Play, so both must live until the recording is done. Runs without a
 * touch need no stroke, and MakeDribbling builds them straight from course and gait. MakeBallPlay
 * goes through the three tables and appends every clip.
 */
#include "assets/clips/Families.h"
#include "assets/clips/Stroke.h"
#include "base/math/Scalar.h"
#include "football/animation/DravelPlayerConsts.h"

namespace clips {

using namespace football;

namespace {

// What all clips with a touch share: a way over the ground, steps that leave the right foot free in time, and the
// stroke.
struct Play {
  std::string name;
  Motion from, to;
  float turn = 0;
  // Frame numbers, not times. The contact is divided by the frames to get its share of the clip,
  // so frames may not stay at 0.
  int contact = 0, frames = 0;
  float height = 0;  // of the ball's middle
  Touch touch = Touch::Inside;
  float direction = 0;  // of the stroke, in the clip's space
  float aside = 0;      // how far that is from where he faces then
  bool lofted = false;
  float runUp = 0;      // for whoever stands
  // An angle, not a distance: LocalBall turns the ball's place about the player by it.
  float ballAside = 0;  // blocks reach for it
  float exitSpeed = 5;
  // Given as a positive number; MakeTake points it against the way he faces.
  float entrySpeed = 0;
  bool attemptTrap = false;
  bool keepsBall = false;
  bool spins = false;  // a whole turn once he has the ball
};

// How far each foot is from the middle when he stands at rest, to the left or the right.
constexpr float StandingFoot = 0.11f;
// For so long he may wait until the ball lies well; then he hurries to it.
constexpr float MaxDelay = 0.06f;
constexpr float MaxDelayOfDribble = 0.26f;  // until the ball that he has pushed ahead is at his feet again

// PlanOf turns the course between these shares and TurnedAtContact computes with the same ones, so
// both must go on using them.
constexpr float TurnStart = 0.04f, CutEnd = 0.9f;  // shares of the clip

// Who runs with the ball takes it another way with his foot and turns while he follows it, as nobody could before.
bool CutsAway(const Play& play) {
  // Holds for a runner's push with a turn between 0 and 180, both excluded. Turns to the negative
  // side, about-turns and spins of -360 go the ordinary way, where the turn is nearly done at the
  // touch.
  return play.touch == Touch::Push && play.from.speed > 0 && play.turn > 0 && play.turn < 180;
}
// How far he has turned when foot and ball meet. A cut is still under way then: with contact in
// frame 47 of 100 the share is (0.47 - 0.04) / 0.86 = 0.5, so of a turn of 90 he has made 45.
float TurnedAtContact(const Play& play) {
  return CutsAway(play) ? play.turn * SmoothStep(TurnStart, CutEnd, float(play.contact) / float(play.frames))
                        : play.turn;
}

class PlayMaker {
 public:
  // Course, phase and delay come from static functions because the members are still being built
  // here. The body then chooses the footwork, which needs the finished course and the stroke's
  // times.
  explicit PlayMaker(const Play& play)
      : play(play), course(PlanOf(play)), gait(course, PhaseFor(play), DelayFor(play)) {
    const float touched = AtFrame(play.contact);
    const Root there = course.At(touched);
    stroke = {.touch = play.touch,
              .time = touched,
              .ball = there.ToClip(LocalBall(play)),
              .direction = play.direction,
              .aside = play.aside,
              .lofted = play.lofted};
    // A touch without a swing of the leg is one with the body, so the feet are left to the gait
    // and the ball is moved to chest or head instead.
    if (stroke.SwingBefore() == 0) {
      MeetWithTheBody(there);
      return;
    }
    // From stand to stand he gets steps of his own. In motion a push merely frees the right foot,
    // and the other touches also plant the left beside the ball.
    if (play.from.speed == 0 && play.to.speed == 0)
      StepToTheBall(there);
    else if (play.touch != Touch::Push)
      StepInTime(there);
    else
      gait.FreeFoot(Right, touched - stroke.SwingBefore(), touched + stroke.SwingAfter());
  }

  // The lambdas hold this maker by its address, so it must neither go away nor be moved while the
  // take is in use.
  Take MakeTake() const {
    const Root there = course.At(AtFrame(play.contact));
    const Vector3 along = Turned(base::Forward, play.direction);
    // The upward part is added before normalizing, so the speed remains exitSpeed and just the
    // angle changes: 0.45 gives about 24 degrees, 0.05 about 3.
    const float up = play.lofted ? 0.45f : 0.05f;
    return {.name = play.name,
            .frames = play.frames,
            .root = [this](float time) { return course.At(time); },
            .pose =
                [this](float time) {
                  FigurePose pose = gait.At(time);
                  stroke.Apply(pose, time, course.At(time).position - course.At(stroke.time).position);
                  return pose;
                },
            .phase = [this](float time) { return gait.PhaseAt(time); },
            .ball = [this](float time) { return BallAt(time); },
            .contact = Contact{.frame = play.contact,
                               .ball = stroke.ball,
                               .exitVelocity = (along + base::Up * up).Normalized() * play.exitSpeed,
                               .entryVelocity = Turned(base::Forward, there.orientation) * -play.entrySpeed,
                               .attemptTrap = play.attemptTrap},
            .turnStart = TurnStart * course.Length(),
            .turnEnd = course.GetPlan().turnEnd * course.Length()};
  }

 private:
  // The stride with which a runner comes leaves his right foot free in time, and earlier for a ball that he has to
  // reach out for.
  static float PhaseFor(const Play& play) {
    constexpr float RightFootLeaves = 0.8f;
    const float early = play.touch == Touch::Cushion || play.touch == Touch::Thigh ? 0.17f : 0;
    const float leaves =
        AtFrame(play.contact) - Stroke{.touch = play.touch, .ball = {0, play.height, 0}}.SwingBefore() - early;
    // Counts back from the moment at which the foot has to leave, so that the gait reaches 0.8
    // just then. If that is 0.96 away and a stride takes 0.8, the phase is 0.8 - 1.2 = -0.4, and
    // taking off the floor of -1 makes it 0.6, a valid start in the cycle.
    const float phase = RightFootLeaves - leaves / StrideTime(play.from);
    return phase - std::floor(phase);
  }

  static Gait::Delay DelayFor(const Play& play) {
    // A bare stroke with touch and height is enough to ask for the swing's times; the real one
    // can't exist yet, as it needs the course.
    const Stroke stroke = {.touch = play.touch, .ball = {0, play.height, 0}};
    const float touched = AtFrame(play.contact);
    // No delay for those who stand, push the ball, meet it with the body or reach aside for it,
    // nor when the contact comes before frame 9, which leaves too little time ahead of it.
    if (play.from.speed == 0 || play.touch == Touch::Push || stroke.SwingBefore() == 0 || play.ballAside != 0 ||
        play.contact < 9)
      return {};
    // Covers the swing from its start to its end. An early contact could put the start before the
    // clip, so it is held at 0.
    return {std::max(touched - stroke.SwingBefore(), 0.0f), touched + stroke.SwingAfter(), 0.45f};
  }

  static Vector3 LocalBall(const Play& play) {
    // The ball as seen from the player at contact. In a cut its usual place is turned by the
    // angle. For a block he reaches for it: the height stays, but it lies 0.62 from him in the
    // given direction, so an angle of 90 puts it straight to his side.
    const Vector3 ball = Stroke::BallBefore(play.touch, play.height);
    if (CutsAway(play)) return Turned(ball, play.ballAside);
    return play.ballAside == 0 ? ball : Turned({0, ball.y, 0.62f}, play.ballAside);
  }

  // Who stands steps around the ball, which waits before his right foot, until it lies in the stroke's way.
  static Course::Plan PlanOf(const Play& play) {
    // Here touched is a share of the clip, unlike in the other methods, where it is a time.
    const float length = AtFrame(play.frames), touched = AtFrame(play.contact) / length;
    // Who slows down begins early, at 0.1; who speeds up waits until halfway to the touch. The
    // turn ends a little after the contact: at a share of 0.4 it is over at 0.448, so he nearly
    // faces his new way when he plays the ball.
    Course::Plan plan = {.from = play.from,
                         .to = play.to,
                         .turn = play.turn,
                         .length = length,
                         .speedStart = play.from.speed > play.to.speed ? 0.1f : touched * 0.5f,
                         .speedEnd = 0.95f,
                         .turnStart = TurnStart,
                         .turnEnd = play.spins ? 0.9f : std::min(touched * 1.12f, 0.95f)};
    // In a cut the speed changes from the start and the turn goes on to 0.9, the curve that
    // TurnedAtContact reckons with.
    if (CutsAway(play)) {
      plan.speedStart = 0;
      plan.turnEnd = CutEnd;
    }
    if (play.from.speed > 0 && play.touch != Touch::Push) {
      // Slows a fast runner to about 2.4 at the touch so that he can time his steps: at a speed of
      // 6 the factor is 2.4 / 6 = 0.4. Below 2.4 the quotient is 1 and nothing changes.
      plan.slowest = std::min(2.4f / std::max({play.from.speed, play.to.speed, 2.4f}), 1.0f);
      plan.slowestAt = touched;
    }
    if (play.from.speed == 0 && play.to.speed == 0) {
      // The step is all but done at the touch, so that he isn't still gliding past the ball. A
      // run-up comes before a turn if a row should have both.
      plan.stepEnd = std::min(touched * 1.05f, 1.0f);
      if (play.runUp > 0)
        plan.step = {0, 0, play.runUp};
      else if (play.turn != 0)
        plan.step = Vector3{0.1f, 0, 0.6f} - Turned({LocalBall(play).x, 0, LocalBall(play).z}, play.turn);
      else if (play.touch == Touch::Inside || play.touch == Touch::Instep)
        plan.step = {0, 0, 0.3f};
    } else if (play.from.speed > 0 && play.turn != 0 && play.turn < 180) {
      // The ball lies on the way that he came: he goes round it until it is before him.
      const Vector3 ball = LocalBall(play);
      // A trial course without the step shows where the ball would lie at contact, and the step
      // makes up the sideways difference: if it would be at 0.5 but belongs at 0.1, he moves by
      // -0.4. The plan's step must still be zero when the trial is made, and it must be complete
      // at the touch.
      plan.step = {ball.x - Course(plan).At(AtFrame(play.contact)).ToClip(ball).x, 0, 0};
      plan.stepEnd = touched;
    }
    return plan;
  }

  // The ball comes to where chest or forehead are, and he jumps as high as he has to.
  void MeetWithTheBody(const Root& there) {
    // Poses the whole figure at the moment of contact and solves the skeleton, since a bone's
    // place depends on gait, stroke and jump together.
    const auto place = [this](PlayerSkeleton::Bone bone) {
      FigurePose pose = gait.At(stroke.time);
      stroke.Apply(pose, stroke.time);
      return Solve(pose)[bone].position;
    };
    const bool isHead = play.touch == Touch::Head;
    // The rise lifts the head bone to 0.24 below the ball's middle. With a ball at 2.1 and the
    // bone at 1.6 he jumps 0.26. Balls too high or too low are limited to 0.4 and -0.03.
    if (isHead) stroke.rise = std::clamp(stroke.ball.y - 0.24f - place(PlayerSkeleton::Head).y, -0.03f, 0.4f);
    // Must come after the rise is set, because this second look has to see him at the height of
    // his jump.
    const Vector3 body = place(isHead ? PlayerSkeleton::Head : PlayerSkeleton::Spine2);
    const Vector3 before = body + Turned({0, 0, isHead ? 0.11f : 0.21f}, there.orientation);
    // Just x and z follow the body. The height remains that of the table, which the clip's
    // metadata promises.
    stroke.ball = {before.x, stroke.ball.y, before.z};
  }

  // From standing to standing: the left foot goes beside the ball, the right one through it, then both come to rest.
  void StepToTheBall(const Root& there) {
    // The last plants hold until one second after the clip, and the first ones begin at -1, so
    // both feet have a place at its very edges.
    const float touched = AtFrame(play.contact), end = course.Length() + 1;
    const Root last = course.At(course.Length());
    const auto rest = [](int side, const Root& root, float from, float to) {
      return Plant{from, to, root.ToClip({Outwards(side) * StandingFoot, 0, 0}), root.orientation + Outwards(side) * 8};
    };
    // The left foot lands 0.14 before the touch, or sooner after the start when there is little
    // time: with contact at 0.3 it is 0.3 * 0.3 = 0.09 before.
    const float lands = touched - std::min(0.14f, 0.3f * touched), leaves = touched - stroke.SwingBefore();
    const float settles = touched + stroke.SwingAfter();
    const bool stepsFar = Distance(there.position, {}) > 0.05f || play.turn != 0;
    if (play.runUp > 0.8f) {  // a real run-up keeps its strides
      gait.PlantFoot(Left, {lands, settles + 0.12f, there.ToClip({-0.16f, 0, 0.3f}), there.orientation}, 0.12f);
      gait.FreeFoot(Right, leaves, settles);
      return;
    }
    // Who hardly moves keeps the left foot where it is for the whole clip. Otherwise it lifts at
    // least 0.28 before it lands beside the ball, but no earlier than 0.04, and afterwards steps
    // to its final resting place.
    std::vector<Plant> left = {rest(Left, {}, -1, end)};
    if (stepsFar) {
      left.back().to = std::max(0.04f, std::min(lands - 0.28f, leaves));
      Plant beside = {lands, settles + 0.06f, there.ToClip({-0.14f, 0, 0.22f}), there.orientation - 4};
      left.push_back(beside);
      left.push_back(rest(Left, last, settles + 0.26f, end));
    }
    // The gap between the two plants, from leaves to settles, is the swing through the ball.
    std::vector<Plant> right = {rest(Right, {}, -1, std::max(leaves, 0.02f)), rest(Right, last, settles, end)};
    // In a wide turn the right foot is set down once more on the way, or the legs would wind round
    // each other. The left one lifts almost at once and comes down by 0.7 of the time. Its second
    // plant exists here, since any turn counts as stepping far.
    if (play.turn > 100) {  // a step in between, on the way round
      const Root halfway = course.At(0.5f * touched);
      left.front().to = 0.03f;
      right = {rest(Right, {}, -1, 0.12f * touched), rest(Right, halfway, 0.42f * touched, leaves),
               rest(Right, last, settles, end)};
      left[1].from = std::min(lands, 0.7f * touched);
    }
    gait.SetPlants(Left, std::move(left));
    gait.SetPlants(Right, std::move(right));
  }

  // In motion the strides are changed no more than needed.
  void StepInTime(const Root& there) {
    // The speed is kept at 0.5 or more, so the division below can't blow up when he almost stands.
    // The left foot stays down for a fixed stretch of ground: at a speed of 3 that is 0.42 / 3 =
    // 0.14 after the touch and 0.084 before it, while slow players are held to 0.24.
    const float touched = stroke.time, speed = std::max(course.Velocity(touched).Length(), 0.5f);
    const float stands = std::min(0.42f / speed, 0.24f);
    gait.FreeFoot(Right, touched - stroke.SwingBefore(), touched + stroke.SwingAfter());
    gait.PlantFoot(Left,
                   {touched - 0.6f * stands, touched + stands, there.ToClip({-0.13f, 0, 0.14f}), there.orientation - 4},
                   0.14f);
  }

  // A ball that he keeps runs on before him, any other leaves him.
  Vector3 BallAt(float time) const {
    // Until the touch the ball waits at the meeting point; after it, it moves off in a straight
    // line in the stroke's direction.
    const float after = time - stroke.time;
    if (after <= 0) return stroke.ball;
    Vector3 ball = stroke.ball + Turned(base::Forward * (play.exitSpeed * after), play.direction);
    // Draws a kept ball over 0.4 seconds from its free path to a spot before his feet. The target
    // takes the ball's own height, so the fall below works the same for both.
    if (play.keepsBall)
      ball = base::Lerp(ball, course.At(time).ToClip({0.1f, ball.y, 0.55f}), SmoothStep(0, 0.4f, after));
    // Half of gravity times the square of the time: after 0.5 seconds the ball has dropped 1.225.
    // It stops at 0.11, where it lies on the ground.
    ball.y = std::max(ball.y - 4.9f * after * after, 0.11f);
    return ball;
  }

  // A reference, not a copy, so the Play must outlive the maker and can't be a temporary.
  const Play& play;
  // Members are built in the order in which they stand here, and the gait is built from the
  // course, so the course has to stay above it.
  Course course;
  Gait gait;
  Stroke stroke;
};

std::string NameOfContact(BallContactType type) {
  // Contact types not listed here, among them the dribbles, share the last name.
  switch (type) {
    case BallContactType::Kick: return "kick";
    case BallContactType::CornerKick: return "cornerkick";
    case BallContactType::FreeKick: return "freekick";
    case BallContactType::Trap: return "trap";
    case BallContactType::Block: return "block";
    default: return "dribble";
  }
}

std::string NameOfHeight(int32_t index) { return "h0" + std::to_string(index); }

float HeightOf(int32_t index) { return DravelPlayerConsts::GetBallContactHeightForHeightIndex(index); }

Clip MakeKick(const KickRow& row, SpeedCategory from, float direction) {
  const SpeedCategory to = from == SpeedCategory::Stop ? SpeedCategory::Stop : row.to;
  // The row's range is used as an index without a check, so it has to lie within the table.
  const Range speeds = DravelPlayerConsts::AllRanges[size_t(row.speedRange)];
  const float swing = row.touch == Touch::Head ? 12 : 16;
  // He turns his body for positive directions but plays negative ones across himself: 90 gives a
  // turn of 90 and nothing aside, -45 gives no turn and 45 to the other side.
  const float turn = std::max(direction, 0.0f);
  // Wider kicks need more time to get round: at 90 a standing player gets 90 / 16, cut to 5 frames
  // more, a moving one 3.
  const int contact = row.contact + int(std::abs(direction) / (from == SpeedCategory::Stop ? 16 : 24));
  const bool powerful = row.touch == Touch::Instep;
  const Play play = {.name = NameOfContact(row.type) + "_s" + NameOfSpeed(from) + NameOfSpeed(to) + "_" +
                             NameOfAngle(direction) + "_" + NameOfHeight(row.height) +
                             (row.lofted ? "_high" : "_flat") + (powerful && !row.lofted ? "_hard" : "") +
                             (row.speedRange == 18 ? "_firm" : ""),
                     .from = MotionOf(from, 0, true),
                     .to = MotionOf(to),
                     .turn = turn,
                     .contact = contact,
                     .frames = contact + int(swing) + (powerful ? 4 : 0),
                     .height = HeightOf(row.height),
                     .touch = row.touch,
                     .direction = direction,
                     .aside = direction - turn,
                     .lofted = row.lofted,
                     .runUp = row.runUp,
                     .exitSpeed = std::min(speeds.Mid(), 28.0f)};
  // Play and maker are named locals so that they are still there when the take is recorded below.
  const PlayMaker maker(play);
  const Take take = maker.MakeTake();
  // The metadata keeps the whole range of speeds, though the drawn ball flies at its middle and at
  // most at 28. The timing window closes shortly after the contact, which is all that matters of a
  // kick.
  return {.animation = Record(take),
          .footballer = FootballerAnimationMetadata{.animationName = play.name,
                                                    .inSpeed = from,
                                                    .outSpeed = to,
                                                    .outOrientation = turn,
                                                    .kickSpeed = speeds,
                                                    .kickDirection = direction,
                                                    .kickLofted = row.lofted,
                                                    .ballContactType = row.type,
                                                    .ballContactHeightIndex = row.height,
                                                    .interruptibility = FreeFrom(contact + 7, take),
                                                    .consistencyTiming = {0, AtFrame(contact) + MaxDelay}}};
}

Clip MakeTouch(const TouchRow& row, SpeedCategory from, SpeedCategory to, float turn) {
  const bool isDribble = row.type == BallContactType::Dribble, isBlock = row.type == BallContactType::Block;
  // A turn adds frames before the contact: 90 adds 4 from a stand or in a dribble, else 3.
  const int contact =
      row.contact + (from == SpeedCategory::Stop || isDribble ? int(std::abs(turn) / 22) : int(std::abs(turn) / 30));
  std::string name = NameOfContact(row.type) + "_" + NameOfDirection(row.fromDirection) + "_s" + NameOfSpeed(from) +
                     NameOfSpeed(to) + "_" + NameOfAngle(turn) + "_" + NameOfHeight(row.height);
  if (isBlock) name += "_b" + NameOfAngle(row.blockDirection).substr(1);
  if (row.trick != TrickType::None) name += "_spin";
  // A name from the row replaces the one put together above, so such a row should give a single
  // clip, or several would share a name.
  if (row.name) name = row.name;
  // The ball leaves at one and a half times his speed, so that it runs ahead of him, and even when
  // he stops it gets a small speed.
  Play play = {.name = name,
               .from = MotionOf(from, row.fromDirection, isDribble),
               .to = MotionOf(to, 0, !isBlock),
               .turn = row.trick == TrickType::Spin ? -360 : turn,  // away from the foot that drags the ball
               .contact = contact,
               .frames = contact + row.frames + int(std::abs(turn) / 30),
               .height = HeightOf(row.height),
               .touch = row.touch,
               .direction = isBlock ? row.blockDirection : turn,
               .ballAside = row.blockDirection,
               .exitSpeed = std::max(MotionOf(to, 0, true).speed * 1.5f, isDribble ? 0.3f : 0.8f),
               .entrySpeed = isDribble ? 0.0f : 10.0f,
               .attemptTrap = !isDribble,
               .keepsBall = !isBlock,
               .spins = row.trick == TrickType::Spin};
  // Filled in afterwards because the helpers need the finished Play; they don't read the two
  // fields set here. If he has turned 40 of 90 at the touch, the stroke goes 50 aside and the ball
  // lies 20 back from where he faces.
  if (CutsAway(play)) {
    play.aside = turn - TurnedAtContact(play);
    play.ballAside = -TurnedAtContact(play) / 2;
  }
  const PlayMaker maker(play);
  const Take take = maker.MakeTake();
  // Who stops the ball comes to a stand behind it, or he would walk on through it. He may play it before.
  const bool stopsTheBall = isDribble && from > to && to == SpeedCategory::Stop;
  // Speeding up, stopping the ball and cutting must play nearly to the end, or the new speed or
  // direction would be lost. The rest is free 3 frames after contact.
  const int free = to > from || stopsTheBall || CutsAway(play) ? play.frames - 2 : contact + 3;
  auto interruptibility = FreeFrom(free, take, true);
  if (stopsTheBall || CutsAway(play))
    interruptibility->interruptibilityRanges.insert(
        interruptibility->interruptibilityRanges.begin(),
        {.type = InterruptibilityType::BallContactInterruptible, .startFrame = contact + 3, .endFrame = free - 1});
  // The metadata gets the turn of the table, not the Play's: a spin goes through -360 in the
  // course but leaves him facing as the row says.
  return {.animation = Record(take),
          .footballer = FootballerAnimationMetadata{
              .animationName = name,
              .inSpeed = from,
              .inDirection = row.fromDirection,
              .outSpeed = to,
              .outOrientation = turn,
              .ballContactType = row.type,
              .trickType = row.trick,
              .ballContactHeightIndex = row.height,
              .ballBlockDirection = row.blockDirection,
              .interruptibility = std::move(interruptibility),
              .consistencyTiming = {0, AtFrame(play.frames) + (isDribble ? MaxDelayOfDribble : MaxDelay)}}};
}

Clip MakeDribbling(const DribbleRow& row) {
  const Motion from = MotionOf(row.from, 0, true), to = MotionOf(row.to, 0, true);
  const bool loops = row.from == row.to;
  // A running loop lasts one stride, rounded to whole frames, so that its end meets its beginning.
  // Standing loops and changes of speed have lengths of their own.
  const int stride = int(std::nearbyint(StrideTime(to) / FrameTime));
  const int frames = !loops ? 18 : row.to == SpeedCategory::Stop ? 60 : stride;
  const Course course({.from = from, .to = to, .length = AtFrame(frames), .speedEnd = 0.9f});
  const Gait gait(course);
  Take take = {.name = "dribbling_fwd_s" + NameOfSpeed(row.from) + NameOfSpeed(row.to),
               .frames = frames,
               .root = [&](float time) { return course.At(time); },
               .pose =
                   [&](float time) {
                     // At rest the gait has no strides to show, so the loop takes the standing
                     // pose over its own length.
                     FigurePose pose = to.speed == 0 && loops ? StandingAt(time, course.Length()) : gait.At(time);
                     pose.headTurn.x += 14;  // he watches the ball
                     for (auto& arm : pose.arms) arm.out += 10;
                     return pose;
                   },
               .loops = loops};
  // Left unset for the standing loop, which has no stride to keep in step with.
  if (to.speed > 0 || !loops) take.phase = [&](float time) { return gait.PhaseAt(time); };
  // No touch happens here, so the ball is simply carried along at a fixed place before the right
  // foot.
  take.ball = [&](float time) { return course.At(time).ToClip({0.1f, 0.11f, 0.6f}); };
  // Loops may be left at any time. Who speeds up is held until 2 frames before the end, here frame
  // 16 of 18, and who slows down until frame 4.
  return {.animation = Record(take),
          .footballer = FootballerAnimationMetadata{
              .animationName = take.name,
              .inSpeed = row.from,
              .outSpeed = row.to,
              .ballContactType = BallContactType::DribbleNoContact,
              .loop = loops,
              .interruptibility = loops ? AlwaysFree() : FreeFrom(row.to > row.from ? frames - 2 : 4, take, true)}};
}

}  // namespace

// Each row stands for all combinations of its lists: two speeds and three directions make six
// clips. A kick has one speed to leave with, a touch a list of them.
void MakeBallPlay(std::vector<Clip>& clips) {
  for (const KickRow& row : Kicks)
    for (const SpeedCategory from : row.from)
      for (const float direction : row.directions) clips.push_back(MakeKick(row, from, direction));
  for (const TouchRow& row : Touches)
    for (const SpeedCategory from : row.from)
      for (const SpeedCategory to : row.to)
        for (const float turn : row.turns) clips.push_back(MakeTouch(row, from, to, turn));
  for (const DribbleRow& row : DribblesWithoutContact) clips.push_back(MakeDribbling(row));
}

}  // namespace clips
