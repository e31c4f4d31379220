#include <gtest/gtest.h>

#include "screens/start/LabeledControls.h"
#include "screens/start/VeskInspectorCreator.h"
#include "screens/tests/ScreenWorld.h"

namespace screens {
namespace {

enum class Weather { Sunny, Rainy, Snowy };
constexpr auto EnumNames(Weather) {
  using enum Weather;
  return std::to_array<base::EnumName<Weather>>({{Snowy, "Snowy"}, {Sunny, "Sunny"}, {Rainy, "Rainy"}});
}

struct Ball {
  float weight = 0.4f;
  static void Describe(base::Description<Ball>& type) { type.Name("Ball").Field<&Ball::weight>("Weight"); }
};

struct Pitch {
  int32_t length = 105;
  bool isWet = false;
  static void Describe(base::Description<Pitch>& type) {
    type.Name("Pitch").Field<&Pitch::length>("Length").Field<&Pitch::isWet>("IsWet");
  }
};

struct Match {
  Weather weather = Weather::Rainy;
  std::string name = "Final";
  int64_t visitors = 0;
  std::vector<int32_t> goals = {12, 70};
  std::shared_ptr<Ball> ball;
  std::shared_ptr<Match> next;

  Pitch GetPitch() const { return pitch; }
  void SetPitch(const Pitch& value) { pitch = value; }
  static void Describe(base::Description<Match>& type) {
    type.Name("Match").Field<&Match::weather>("Weather").Field<&Match::name>("Name").Field<&Match::goals>("Goals");
    type.Field<&Match::visitors>("Visitors").Field<&Match::ball>("Ball").Field<&Match::next>("Next");
    type.Property<&Match::GetPitch, &Match::SetPitch>("Pitch");
  }

 private:
  Pitch pitch;
};

class InspectorTest : public ::testing::Test {
 protected:
  template <class Editor>
  static const std::string& NameOf(const Editor& editor) {
    if constexpr (std::same_as<Editor, LabeledCheckbox>)
      return editor.Text();
    else
      return editor.Label().Text();
  }
  template <class Editor>
  static Editor* Find(const ui::Control& parent, std::string_view name) {
    for (const auto& child : parent.Children()) {
      auto* editor = dynamic_cast<Editor*>(child.get());
      if (editor && NameOf(*editor) == name) return editor;
      if (auto* below = Find<Editor>(*child, name)) return below;
    }
    return nullptr;
  }
  template <class Editor>
  Editor& The(std::string_view name) {
    return base::Deref(Find<Editor>(*panel, name));
  }
  std::shared_ptr<ui::Control> Inspect(std::string_view field,
                                       std::vector<VeskInspectorCreator::Resource> assets = {}) {
    return VeskInspectorCreator(std::move(assets), 40).CreateInspectorForField(match, field, *panel);
  }

  Match match;
  testing::ScreenWorld world;
  std::shared_ptr<ui::Control> panel = world.app->AddChild<ui::VerticalGroup>();
};

TEST_F(InspectorTest, TakesNumbersOnlyThatTheMemberCanHold) {
  Inspect("Pitch");
  ui::TextInput& length = The<LabeledInputField>("Length").TextInput();
  EXPECT_EQ(length.Text(), "105");
  for (const char* text : {"1.5", "", "ten", "99999999999"}) {
    length.SetText(text);
    EXPECT_EQ(match.GetPitch().length, 105) << text;
    EXPECT_EQ(length.BackgroundColor(), ui::UiColor::Red.WithAlpha(0.5f)) << text;
  }
  length.SetText(" 100");
  EXPECT_EQ(match.GetPitch().length, 100) << "a property's copy is written back";
  EXPECT_EQ(length.BackgroundColor(), ui::UiColor::White);
  The<LabeledCheckbox>("IsWet").SetChecked(true);
  EXPECT_TRUE(match.GetPitch().isWet);
  EXPECT_EQ(match.GetPitch().length, 100) << "the other member stays";
}

TEST_F(InspectorTest, OffersWhatAMemberCanBe) {
  Inspect("Weather");
  ui::DropDown& weather = The<LabeledDropDown>("Weather").Dropdown();
  EXPECT_EQ(weather.SelectedIndex(), 1);
  weather.SetSelectedIndex(2);
  EXPECT_EQ(match.weather, Weather::Snowy);

  const auto heavy = std::make_shared<Ball>(), light = std::make_shared<Ball>();
  match.ball = std::make_shared<Ball>();
  Inspect("Ball", {{"Light", light, &base::TypeOf<Ball>()},
                   {"Heavy", heavy, &base::TypeOf<Ball>()},
                   {"Field", std::make_shared<Pitch>(), &base::TypeOf<Pitch>()}});
  ui::DropDown& ball = The<LabeledDropDown>("Ball").Dropdown();
  EXPECT_EQ(ball.DataProvider()->size(), 2u);
  EXPECT_EQ(ball.SelectedIndex(), -1) << "it is none of them";
  ball.SetSelectedIndex(0);
  EXPECT_EQ(match.ball, heavy);
}

TEST_F(InspectorTest, EndsWhereNothingCanBeEdited) {
  EXPECT_FALSE(Inspect("Visitors")) << "too large a number";
  EXPECT_FALSE(Inspect("Next")) << "null";
  EXPECT_ANY_THROW(Inspect("Trainer"));

  match.next = std::make_shared<Match>();
  match.next->next = match.next;  // leads back to itself
  ASSERT_TRUE(Inspect("Next"));
  The<LabeledInputField>("Name").TextInput().SetText("Replay");
  EXPECT_EQ(match.next->name, "Replay");
  match.next->next = nullptr;

  Inspect("Goals");
  ui::TextInput& second = The<LabeledInputField>("[1]").TextInput();
  match.goals = {5};
  second.SetText("80");
  EXPECT_EQ(match.goals, std::vector{5}) << "its place is gone";
}

}  // namespace
}  // namespace screens
