/*
 * Builds forty cards of twenty rows in two ways and times each, then times the compiling of the
 * skin alone. SkinnedCard gets its children from a program compiled out of the markup that Skin()
 * writes, while HandMadeCard makes them in CreateParts. The two are comparable only while the
 * markup and CreateParts describe the same controls with the same values, so a change to one has
 * to be made in the other.
 */
#include <benchmark/benchmark.h>

#include "ui/controls/Image.h"
#include "ui/controls/LayoutGroups.h"
#include "ui/skins/ClassParts.h"
#include "ui/skins/SkinProgram.h"
#include "ui/tests/UiWorld.h"

// What skins cost: a list of cards with 60 controls each, once by a skin, once by the same calls in C++.
namespace ui {
namespace {

using testing::UiWorld;

constexpr int Cards = 40, Rows = 20;

class SkinnedCard : public Group {
 public:
  static void Describe(base::Description<SkinnedCard>& type) { type.Name("SkinnedCard").Base<Group>(); }
};

class HandMadeCard : public Group {
 public:
  static void Describe(base::Description<HandMadeCard>& type) {
    type.Name("HandMadeCard").Base<Group>();
    // Nothing here calls CreateParts directly; it reaches the type through its description.
    PartsBy<&HandMadeCard::CreateParts>(type);
  }

 private:
  template <class T>
  std::shared_ptr<T> Make(std::string id, const UiDimension& width, const UiDimension& height) {
    auto made = ui::Create<T>();
    made->SetId(std::move(id));
    made->SetWidth(width);
    made->SetHeight(height);
    return made;
  }

  void CreateParts() {
    const auto lock = LayoutingManager::AutoLock();
    for (int i = 0; i < Rows; ++i) {
      const auto row = ui::Create<Group>();
      const auto icon = Make<Image>("icon", ScaledPixels(40), AspectRatio(1));
      icon->SetSource("UI/Coin.png");
      icon->SetColor(UiColor::Red);
      icon->SetAlpha(0.5f);
      // The card comes first in these calls and the direct parent second: the row for its icon and
      // text, the card itself for the row.
      AddXmlChild(*this, *row, icon);
      const auto text = Make<Label>("text", Relative(1), Percents(100));
      text->SetText("Something");
      text->SetFontSize(20);
      text->SetTextAlignment(Alignment::MiddleCenter);
      AddXmlChild(*this, *row, text);
      row->SetId("row");
      row->SetWidth(Percents(100));
      row->SetHeight(ScaledPixels(50));
      row->SetLayout(Layouts::Horizontal);
      row->SetPaddings(ScaledPixels(4));
      // The row joins the card last, when its children and settings are in place.
      AddXmlChild(*this, *this, row);
    }
  }
};

std::string Skin() {
  std::string text = R"(<SkinnedCard xmlns="Quorvix.PirrelUi.Controls">)";
  for (int i = 0; i < Rows; ++i)
    text += R"(<Group Id="row" Width="100%" Height="50" Layout="Horizontal" Paddings="4">
      <Image Id="icon" Width="40" Height="1x" Source="UI/Coin.png" Color="#FF0000" Alpha="0.5"/>
      <Label Id="text" Width="*" Height="100%" Text="Something" FontSize="20" TextAlignment="MiddleCenter"/>
    </Group>)";
  return text + "</SkinnedCard>";
}

template <class T>
void MakeCards(benchmark::State& state) {
  UiWorld world;
  base::RegisterTypes<Control, Group, Image, Label, SkinnedCard, HandMadeCard>();
  // A local static, so each card type compiles the skin once, however often the benchmark library
  // calls this function.
  static const auto skin = SkinProgram::Compile(XmlParser::ParseUnsafe(Skin(), "SkinnedCard.xml"));
  // The registry outlives a single call and serves both card types, so the skin is added only if
  // none is there yet.
  if (!ClassSkins().Get(base::TypeOf<SkinnedCard>())) ClassSkins().Add(base::TypeOf<SkinnedCard>(), skin);

  std::vector<std::shared_ptr<T>> cards;
  for (auto _ : state) {
    // The cards get no parent and no frame runs, so this times their creation and not their layout
    // on a screen.
    for (int i = 0; i < Cards; ++i) cards.push_back(Create<T>());
    state.PauseTiming();
    // Letting go of the cards happens while the clock stands still. The vector keeps its capacity,
    // so later iterations don't grow it again.
    cards.clear();
    EntityObject::TakeDestroyed();
    state.ResumeTiming();
  }
}
BENCHMARK(MakeCards<SkinnedCard>)->Unit(benchmark::kMillisecond);
BENCHMARK(MakeCards<HandMadeCard>)->Unit(benchmark::kMillisecond);

void CompileSkin(benchmark::State& state) {
  UiWorld world;
  // The markup refers to these types by name, so they are registered before it is compiled.
  base::RegisterTypes<Control, Group, Image, Label, SkinnedCard>();
  const std::string text = Skin();
  // Parsing and compiling are timed together; the text is made once, before the loop.
  for (auto _ : state) SkinProgram::Compile(XmlParser::ParseUnsafe(text, "SkinnedCard.xml"));
}
BENCHMARK(CompileSkin);

}  // namespace
}  // namespace ui
