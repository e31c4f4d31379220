/*
 * Plays data-made animations on live controls and checks their values while they run, when they
 * are interrupted and after they are taken away. AnimatedPropertyPlayer and TimelinePlayer are
 * driven directly with explicit times, while AnimationAddon and TimelineAddon get their time from
 * the frames of the drawn world and start on triggers, custom events or a call to Start. The
 * helpers turn pairs of trigger and property into a collection that an addon accepts. Nearly all
 * expected numbers can be read off one-second linear ramps, so a change to a ramp or to the frame
 * step shifts them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "base/Text.h"
#include "ui/controls/Label.h"
#include "ui/controls/ProgressBar.h"
#include "ui/motion/AnimationAddon.h"
#include "ui/motion/TimelineAddon.h"
#include "ui/overlays/DisplayableControl.h"
#include "ui/tests/DrawnWorld.h"

namespace ui {
namespace {

using testing::DrawnWorld;
using ::testing::ElementsAre;

// The curve goes from time 0 to time 1, so Ramp(Scale, 1, 2) stands at 1.5 after half a second.
AnimatedProperty Ramp(AnimatedPropertyName name, float from, float to) {
  return {name, AnimationCurve::Linear(0, from, 1, to)};
}

std::shared_ptr<AnimationCollection> Collection(std::vector<std::pair<TriggerType, AnimatedProperty>> animations) {
  const auto collection = std::make_shared<AnimationCollection>();
  // The target path stays empty, and the tests then see the change on the control that carries the
  // addon.
  for (auto& [trigger, property] : animations)
    collection->triggeredAnimations.push_back({trigger, "", {{{}, ControlPathType::Id, {property}}}});
  return collection;
}

struct AuthoredAnimationTest : ::testing::Test {
  DrawnWorld world;
  std::shared_ptr<Image> image = world.app->AddChild<Image>();

  void Seconds(float seconds) {
    // An eighth of a second is exact in binary, so the sum has no rounding error and Seconds(0.5f)
    // is exactly four frames.
    for (float passed = 0; passed < seconds; passed += 0.125f) world.Frame(0.125f);
  }
};

// Goes through the names of the enumeration, so a property added there is tested without a change
// here, provided that look() can see its effect.
TEST_F(AuthoredAnimationTest, ChangesEveryPropertyAndGivesItBack) {
  const auto bar = world.app->AddChild<ProgressBar>();
  image->Resize(Percents(50), ScaledPixels(40));
  const auto look = [&](const Control& control) {
    // Joins whatever a property may change into one text. A property whose effect is missing here
    // would fail the EXPECT_NE below, even if it works.
    std::string text = ToText(control.Scale()) + ToText(control.Bounds()) + ToText(control.Width()) +
                       ToText(control.Height()) + base::ToText(control.Rotation()) + base::ToText(control.Alpha()) +
                       std::to_string(control.Visible()) + std::to_string(control.IncludeInLayout()) +
                       std::to_string(control.ZIndex());
    if (const auto* visual = dynamic_cast<const VisualControl*>(&control)) text += ToText(visual->Color());
    if (const auto* picture = dynamic_cast<const Image*>(&control)) text += base::ToText(picture->Grayscale());
    if (const auto* progress = dynamic_cast<const ProgressBar*>(&control)) text += base::ToText(progress->Progress());
    return text;
  };
  for (const auto& [name, text] : EnumNames(AnimatedPropertyName())) {
    // Only the bar has a progress to animate; the image takes the other properties.
    Control& control = name == AnimatedPropertyName::Progress ? static_cast<Control&>(*bar) : *image;
    const AnimatedProperty property = Ramp(name, 0, 4);
    AnimatedPropertyPlayer player(property);
    const std::string before = look(control);
    player.StartAnimation(control);
    player.SetTime(0, control);
    // Compared with time 0 and not with the untouched control, because the first value alone may
    // already change the look: alpha falls from 1 to 0 there. Between time 0 and 0.5 the ramp goes
    // from 0 to 2.
    const std::string atStart = look(control);
    EXPECT_TRUE(player.SetTime(0.5f, control));
    EXPECT_NE(look(control), atStart) << text;
    // Stopping has to restore the look from before StartAnimation, not the one at time 0.
    player.StopAnimation(control);
    EXPECT_EQ(look(control), before) << text;
  }
}

TEST_F(AuthoredAnimationTest, MovesAControlOnBothAxesAtOnce) {
  const auto settings = std::make_shared<AlignmentItemSettings>();
  settings->SetRight(ScaledPixels(10));
  settings->SetTop(ScaledPixels(20));
  image->SetItemSettings(settings);
  image->Resize(ScaledPixels(50), ScaledPixels(50));
  // Read after the alignment and the size are set, since both decide where the layout puts the
  // image.
  const UiVector2 start = image->Position();
  const AnimatedProperty x = Ramp(AnimatedPropertyName::OffsetX, 0, -30),
                         y = Ramp(AnimatedPropertyName::OffsetY, 0, 40);
  // Two players share one control, and the second must leave the shift of the first alone. At time
  // 1 both ramps are at their ends, which gives -30 and 40 from the start.
  AnimatedPropertyPlayer horizontal(x), vertical(y);
  horizontal.SetTime(1, *image);
  vertical.SetTime(1, *image);
  EXPECT_EQ(image->Position(), start + (UiVector2{-30, 40}));
}

TEST_F(AuthoredAnimationTest, PlaysForTheEventsOfItsControl) {
  image->SetFocusable(true);
  const auto addon = image->AddComponent<AnimationAddon>();
  addon->SetAnimationCollection(
      Collection({{TriggerType::MouseClick, Ramp(AnimatedPropertyName::Rotation, 0, 90)},
                  {TriggerType::MousePressAndRelease, Ramp(AnimatedPropertyName::Scale, 1, 2)},
                  {TriggerType::ControlSelected, Ramp(AnimatedPropertyName::ColorG, 1, 0)},
                  {TriggerType::ControlHoveredAndExited, Ramp(AnimatedPropertyName::Alpha, 1, 0)}}));
  MouseButtonEventContext mouse;
  image->Dispatch(MouseEvents::Click, mouse);
  // Longer than the ramp of one second, so the rotation has come to rest at its last value.
  Seconds(2);
  EXPECT_FLOAT_EQ(image->Rotation(), 90);

  image->Dispatch(MouseEvents::Press, mouse);
  // The press plays forwards, from 1 to 1.5 in half a second. The release plays back from there
  // and not from the end, so a quarter of a second later the scale is 1.25.
  Seconds(0.5f);
  EXPECT_FLOAT_EQ(image->UniformScale(), 1.5f);
  image->Dispatch(MouseEvents::Release, mouse);
  Seconds(0.25f);
  EXPECT_FLOAT_EQ(image->UniformScale(), 1.25f);

  image->AddState(VState::Hovered);
  Seconds(1);
  EXPECT_FLOAT_EQ(image->Alpha(), 0);
  // Hovering ends and selection begins with no frame between them. The fade is not played back
  // then: alpha is still 0 a second later, while green has gone from 1 to 0 for the selection.
  image->SetStates(0);
  image->AddState(VState::Selected);  // both changed at once
  Seconds(1);
  EXPECT_FLOAT_EQ(image->Alpha(), 0);
  EXPECT_FLOAT_EQ(image->Color().g, 0);

  // Removing the addon gives back what its animations changed, including those that have long
  // finished.
  image->RemoveComponent(addon.get());
  EXPECT_FLOAT_EQ(image->Alpha(), 1);
  EXPECT_FLOAT_EQ(image->Rotation(), 0);
}

TEST_F(AuthoredAnimationTest, OpensAndClosesAPopup) {
  const auto popup = Create<DisplayableControl>();
  // The collection set below takes the place of this source.
  popup->AddComponent<AnimationAddon>()->SetSource("missing");
  const auto addon = Shared(popup->GetComponent<AnimationAddon>());
  addon->SetAnimationCollection(Collection({{TriggerType::OnStartAndClose, Ramp(AnimatedPropertyName::Alpha, 0, 1)}}));
  int opened = 0;
  popup->Opened() += [&] { ++opened; };
  world.app->Popups().Open(popup);
  // Half of the ramp has passed, so the popup is half transparent and not yet reported as opened;
  // that waits for the end of the ramp.
  Seconds(0.5f);
  EXPECT_FLOAT_EQ(popup->Alpha(), 0.5f);
  EXPECT_EQ(opened, 0);
  Seconds(1);
  EXPECT_EQ(opened, 1);
  popup->Close();
  // Closing plays the same ramp backwards: 1 - 0.25 = 0.75. The popup is destroyed only when that
  // is over.
  Seconds(0.25f);
  EXPECT_FLOAT_EQ(popup->Alpha(), 0.75f);
  Seconds(1);
  EXPECT_TRUE(popup->IsDestroyed());
}

// Sliding in and out by animations of their own, whenever they interrupt each other.
TEST_F(AuthoredAnimationTest, EndsWhereItBelongsHoweverOftenItIsReopened) {
  const auto popup = Create<DisplayableControl>();
  // The same popup is shown again below, so closing must not destroy it.
  popup->SetDestroyOnClose(false);
  popup->Resize(ScaledPixels(50), ScaledPixels(50));
  popup->AddComponent<AnimationAddon>()->SetAnimationCollection(
      Collection({{TriggerType::OnStart, Ramp(AnimatedPropertyName::OffsetY, -80, 0)},
                  {TriggerType::OnClose, Ramp(AnimatedPropertyName::OffsetY, 0, 80)}}));
  world.app->Popups().AddToTop(popup);
  // Taken before Show, while neither ramp has shifted the popup.
  const float place = popup->Y();
  popup->Show();
  // All three times are shorter than the slides of one second, so both directions are cut off on
  // their way. The opening ramp gives -60, -40 and -20 at these moments.
  for (const float seconds : {0.25f, 0.5f, 0.75f}) {
    Seconds(seconds);
    EXPECT_NE(popup->Y(), place);
    popup->Close();
    Seconds(seconds);
    popup->Show();
  }
  // Now the opening may finish. Its last offset is 0, so any shift left over from the interrupted
  // slides would show in Y.
  Seconds(2);
  EXPECT_FLOAT_EQ(popup->Y(), place);
  EXPECT_TRUE(popup->Clickable());
}

TEST_F(AuthoredAnimationTest, TimelinesStartAnewFromWhereTheirControlsBelong) {
  image->Resize(ScaledPixels(50), ScaledPixels(50));
  const float place = image->X();
  const auto jump = std::make_shared<Timeline>();
  // The first clip moves X from 40 down to 0 within a second. The second one lasts from 2 to 3,
  // which leaves a gap between them and puts the end at 3.
  jump->tracks = {{{{.duration = 1, .offsetX = platform::Curve::Linear(0, 40, 1, 0)}, {.start = 2, .duration = 1}}}};
  TimelinePlayer player;
  player.SetTimeline(jump);
  // Half a second in, the offset is 20. Start has to take back the offset of the run before, or
  // the image would drift by 20 with each round.
  for (int i = 0; i < 3; ++i) {
    player.Start(*image);
    EXPECT_TRUE(player.Advance(*image, 0.5f, false));
    EXPECT_FLOAT_EQ(image->X(), place + 20);
  }
  // 0.5 + 1.25 = 1.75 lies in the gap between the clips, where no offset is left but the timeline
  // still runs.
  EXPECT_TRUE(player.Advance(*image, 1.25f, false));  // past the end of the first clip
  EXPECT_FLOAT_EQ(image->X(), place);
  image->SetOverrideParentLayout(ParentLayoutOverrideType::NoLayout);
  image->MoveTo(7, 7);  // somebody else did that
  // Start takes the new position as its base and applies the first value at once: 7 + 40 = 47.
  player.Start(*image);
  EXPECT_FLOAT_EQ(image->X(), 47);
  // Five seconds go beyond the end at 3, so Advance returns false and the image is back on its new
  // base.
  EXPECT_FALSE(player.Advance(*image, 5, false));
  EXPECT_FLOAT_EQ(image->X(), 7);
}

TEST_F(AuthoredAnimationTest, PlaysTheShippedFiles) {
  const auto addon = image->AddComponent<AnimationAddon>();
  addon->SetSource("UI/Animations/PlayerCardControl.panim.json");
  // The result tells whether the event found its animation, not that it has played: it is there
  // before any frame. "Fade" fails although "FadeOut" exists, so a part of a name is not enough.
  EXPECT_TRUE(addon->TriggerCustomEvent("FadeOut")->IsSuccessful());
  EXPECT_TRUE(addon->TriggerCustomEvent("Fade")->IsFailed());
  Seconds(1);
  EXPECT_EQ(image->Alpha(), 0);
  addon->SetSource("UI/Animations/PlayerLabelWithIcon.panim.json");
  EXPECT_EQ(addon->AnimationPlayerCollection()->Animations().front()->TriggeredAnimation().triggerId, "Reveal");

  std::vector<std::string> story;
  const auto timeline = image->AddComponent<TimelineAddon>();
  timeline->OnStart() += [&] { story.push_back("start"); };
  timeline->OnFinish() += [&] { story.push_back("finish"); };
  // The scale at which each timeline leaves the image.
  const std::pair<const char*, float> cases[] = {{"UI/PlayerCardTapAnimation.playable", 0.95f},
                                                 {"UI/PlayerCardReleaseAnimation.playable", 1},
                                                 {"UI/PlayerCardBounceAnimation.playable", 1}};
  for (const auto& [file, scale] : cases) {
    timeline->SetSource(file);
    timeline->Start();
    world.Frame(0);
    world.Frame(0.1f);
    // Where the final scale is 1, a timeline that did nothing would pass the check at the end, so
    // it has to be caught on its way.
    if (scale == 1) {
      EXPECT_NE(image->UniformScale(), 1);
    }
    Seconds(0.25f);
    EXPECT_FLOAT_EQ(image->UniformScale(), scale) << file;
    // Taking the story out leaves it empty for the next round.
    EXPECT_THAT(std::exchange(story, {}), ElementsAre("start", "finish"));
  }
  // Stopped before any frame, the timeline reports neither its start nor its finish.
  timeline->Start();
  timeline->Stop();
  Seconds(0.25f);
  EXPECT_THAT(story, ElementsAre());
  EXPECT_THAT(world.game.log.Take(), ElementsAre());
}

TEST_F(AuthoredAnimationTest, WaitsForItsControlToStart) {
  const auto label = Create<Label>();
  const auto addon = label->AddComponent<AnimationAddon>();
  addon->SetSource("UI/Animations/PlayerCardControl.panim.json");
  // The label is in no tree yet, so the event is kept waiting. AddChild starts the label and
  // settles the event within the call, without a frame.
  const auto waiting = addon->TriggerCustomEvent("FadeIn");
  EXPECT_TRUE(waiting->IsInProgress());
  world.app->AddChild(label);
  EXPECT_TRUE(waiting->IsSuccessful());
}

}  // namespace
}  // namespace ui
