/*
 * Lays strings with a TextLayout and checks what a caller gets back: lines, sizes, meshes and
 * caret places. Lines turns a result into plain strings, so that line breaks can be compared as
 * text. Widths are mostly measured with PreferredSize first and then used as settings, so that the
 * expected breaks hang less on one font's measures. Extent and CaretIndexAt take no text and
 * answer for the one laid last, so Lay has to come before them. The Font tests look at glyphs and
 * at loading without any layout.
 */
#include "platform/text/TextLayout.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <random>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/render/Material.h"
#include "platform/render/Texture.h"
#include "platform/text/FontFace.h"

namespace platform {
namespace {

using testing::ElementsAre;

// Expected numbers below rest on this size: 70% of it is 28, and a quarter of it is 10.
constexpr float Size = 40;

// The lines as one reads them.
std::vector<std::string> Lines(const TextInfo& info) {
  std::vector<std::string> lines;
  for (const LineInfo& line : info.lines) {
    std::string& text = lines.emplace_back();
    // A line is a range within info.characters and includes the space or line feed that ends it,
    // so all lines joined give the shown text without gaps.
    for (int32_t i = line.firstCharacter; i < line.firstCharacter + line.characterCount; ++i)
      base::AppendCharacter(text, info.characters[size_t(i)].character);
  }
  return lines;
}

TEST(TextLayout, BreaksLinesBetweenWordsAndOnlyLongWordsInside) {
  TextLayout layout;
  TextSettings settings = {.size = Size};
  // Measured before wrapping is turned on, so the width of 0 breaks nothing and the result is that
  // of both words side by side.
  const float twoWords = layout.PreferredSize("Real Madrid", settings, 0).x;
  settings.wordWrapping = true;
  settings.width = twoWords;

  EXPECT_THAT(Lines(layout.Lay("Real Madrid", settings)), ElementsAre("Real Madrid"));  // what was measured fits
  // The space stays on the first line although the width was measured without it: white space at a
  // line's end needs no room.
  EXPECT_THAT(Lines(layout.Lay("Real Madrid CF", settings)), ElementsAre("Real Madrid ", "CF"));
  // A line feed belongs to the line that it ends. An empty line holds just its own, and one at the
  // very end opens no further line.
  EXPECT_THAT(Lines(layout.Lay("a\n\nb\n", settings)), ElementsAre("a\n", "\n", "b\n"));
  EXPECT_THAT(Lines(layout.Lay("half-time-score", settings)), ElementsAre("half-time-", "score"));

  // This word has no place for a break and is wider than the line, so it must be cut inside;
  // joined again, no letter may be lost or doubled.
  const auto cut = Lines(layout.Lay("Llanfairpwllgwyngyll", settings));
  EXPECT_GT(cut.size(), 1u);
  EXPECT_EQ(base::Join(cut, ""), "Llanfairpwllgwyngyll");

  settings.maxVisibleLines = 1;
  EXPECT_THAT(Lines(layout.Lay("Real Madrid CF", settings)), ElementsAre("Real Madrid "));
  // High enough to have no effect, so that from here on only the overflow setting drops text. The
  // height of 40 * 1.5 = 60 holds one line but not two.
  settings.maxVisibleLines = 99;
  settings.overflow = TextOverflow::Truncate;
  settings.height = Size * 1.5f;
  EXPECT_THAT(Lines(layout.Lay("Real Madrid CF", settings)), ElementsAre("Real Madrid "));
  // Now the text is a single line that is too wide, and Truncate cuts it at the width instead of
  // the height.
  settings.wordWrapping = false;
  EXPECT_THAT(Lines(layout.Lay("Real Madrid CF", settings)), ElementsAre("Real Madrid "));
}

TEST(TextLayout, CentredLinesAreAboutEquallyLong) {
  TextLayout layout;
  TextSettings settings = {.size = Size, .wordWrapping = true};
  // The width just holds the first 32 characters, so filling lines greedily would leave "let go"
  // alone on the second one.
  settings.width = layout.PreferredSize("Press the ball, pull it back and", settings, INFINITY).x;
  const char* text = "Press the ball, pull it back and let go";
  EXPECT_THAT(Lines(layout.Lay(text, settings)), ElementsAre("Press the ball, pull it back and ", "let go"));
  // Centred text breaks earlier to even out its lines: 20 and 18 visible characters instead of 32
  // and 6.
  settings.alignment = GlyphTextAlignment::TopCenter;
  EXPECT_THAT(Lines(layout.Lay(text, settings)), ElementsAre("Press the ball, pull ", "it back and let go"));
  // With endless width there is nothing to even out, and only the line feed may break the text.
  settings.width = INFINITY;
  EXPECT_THAT(Lines(layout.Lay("One\nand two", settings)), ElementsAre("One\n", "and two"));
}

TEST(TextLayout, MeasuresWhatALabelReliesOn) {
  TextLayout layout;
  const TextSettings settings = {.size = Size};
  const auto measure = [&](const char* text) { return layout.PreferredSize(text, settings, 1000); };
  // The height of one line, against which the texts of two lines are measured.
  const float line = measure("|").y;
  EXPECT_EQ(measure("").x, 0);
  EXPECT_NEAR(measure("a\nb").y, 2 * line, 0.01f);
  // A zero width space shows nothing, yet it is enough to give the second line its height.
  EXPECT_NEAR(measure("a\n\u200B").y, 2 * line, 0.01f);
  EXPECT_EQ(measure("Goal ").x, measure("Goal").x);             // white space at the end is not seen
  EXPECT_LT(measure("AV").x, measure("A").x + measure("V").x);  // kerning

  TextSettings spaced = settings;
  // Line spacing counts in hundredths of the font size: -25 at size 40 takes off 10, and only
  // once, as two lines have one gap between them.
  spaced.lineSpacing = -25;
  EXPECT_NEAR(layout.PreferredSize("a\nb", spaced, 1000).y, 2 * line - Size / 4, 0.01f);
}

TEST(TextLayout, PutsTheTextWhereItsAlignmentSays) {
  struct Case {
    GlyphTextAlignment alignment;
    float x, y;  // the share of the free room to the left of the text and above it
  };
  TextLayout layout;
  for (const Case& expected : {Case{GlyphTextAlignment::TopLeft, 0, 0},
                               {GlyphTextAlignment::TopCenter, 0.5f, 0},
                               {GlyphTextAlignment::TopRight, 1, 0},
                               {GlyphTextAlignment::MiddleLeft, 0, 0.5f},
                               {GlyphTextAlignment::MiddleCenter, 0.5f, 0.5f},
                               {GlyphTextAlignment::MiddleRight, 1, 0.5f},
                               {GlyphTextAlignment::BottomLeft, 0, 1},
                               {GlyphTextAlignment::BottomCenter, 0.5f, 1},
                               {GlyphTextAlignment::BottomRight, 1, 1}}) {
    const TextSettings settings = {.size = Size, .alignment = expected.alignment, .width = 500, .height = 200};
    const LineInfo line = layout.Lay("Kupa", settings).lines.at(0);
    // What the text leaves free of the box. Extent belongs to the Lay call just above, so the
    // order matters.
    const base::Vector2 room = base::Vector2{500, 200} - layout.Extent();
    EXPECT_NEAR(line.min.x, room.x * expected.x, 0.01f) << int32_t(expected.alignment);
    // The box has its top at 0 and y grows upwards, so the line's top is negated to get the room
    // above it. If 160 were free, a middle alignment would put the top at -80.
    EXPECT_NEAR(-line.max.y, room.y * expected.y, 0.01f) << int32_t(expected.alignment);
  }
}

TEST(TextLayout, ChoosesTheLargestSizeThatFits) {
  TextLayout layout;
  TextSettings settings = {
      .autoSize = true, .minSize = 10, .maxSize = 90, .wordWrapping = true, .width = 300, .height = 100};
  const float chosen = layout.Lay("Champions of the season", settings).size;
  EXPECT_GT(chosen, 20);
  EXPECT_LT(chosen, 60);
  // Writes into the settings that the later Lay calls use as well; that does no harm there, since
  // with autoSize they choose the size themselves.
  const auto height = [&](float size) {
    settings.size = size;
    return layout.PreferredSize("Champions of the season", settings, settings.width).y;
  };
  // The chosen size fits, with a little allowance for rounding, and one unit more does not:
  // together this pins it as the largest to within one unit.
  EXPECT_LE(height(chosen), 100.1f);
  EXPECT_GT(height(chosen + 1), 100);

  EXPECT_LT(layout.Lay("2", settings).size, 90) << "the line would not fit";
  settings.width = 20;
  EXPECT_EQ(layout.Lay("Champions", settings).size, 10) << "no word is cut for a larger size";
}

TEST(TextLayout, ReadsMarkup) {
  struct Case {
    const char* text;
    std::string shown;
    float firstSize;
    Color32 firstColor;
  };
  const Color32 white = {255, 255, 255, 255};
  TextLayout layout;
  // Sizes in per cent go by the size around them: <sup> takes 0.6 of it, so 40 * 0.5 * 0.6 = 12.
  // Each digit of a short colour counts twice, so F80 is FF8800, and a fourth pair is the alpha.
  // Closing tags may cross, and a lone </size> vanishes. Unknown tags, unknown colours and
  // unfinished tags stay as text, while a picture that isn't found shows as U+FFFD.
  for (const auto& [text, shown, firstSize, firstColor] :
       {Case{"<size=70%>M</size>K", "MK", 28, white}, Case{"<size=550>M", "M", 550, white},
        Case{"<color=#F80>a</color>b", "ab", Size, {255, 136, 0, 255}},
        Case{"<color=#FF8800>a", "a", Size, {255, 136, 0, 255}},
        Case{"<color='#11223344'>a", "a", Size, {17, 34, 51, 68}}, Case{"<color=red>a", "a", Size, {255, 0, 0, 255}},
        Case{"<b><i>a</b></i>", "a", Size, white}, Case{"<size=50%><sup>a</sup></size>", "a", 12, white},
        Case{"a < b <c> </size>", "a < b <c> ", Size, white}, Case{"<color=nocolor>", "<color=nocolor>", Size, white},
        Case{"<sprite=99>", "\uFFFD", Size, white}, Case{"<size=", "<size=", Size, white}}) {
    const TextInfo& info = layout.Lay(text, {.size = Size, .richText = true});
    EXPECT_EQ(base::Join(Lines(info), ""), shown) << text;
    EXPECT_NEAR(info.characters.at(0).size, firstSize, 0.01f) << text;
    const Color32 color = info.characters[0].color;
    EXPECT_TRUE(color.r == firstColor.r && color.g == firstColor.g && color.b == firstColor.b &&
                color.a == firstColor.a)
        << text;
  }
  EXPECT_EQ(base::Join(Lines(layout.Lay("<b>a", {.size = Size})), ""), "<b>a") << "without markup, all is text";
}

TEST(TextLayout, SetsPicturesBetweenTheLetters) {
  const auto sheet = std::make_shared<SpriteSheet>();
  // Two pixels of four bytes each, one for either sprite. "token" is the right one, so its left
  // edge lies at 1 / 2 = 0.5 of the texture.
  sheet->texture = std::make_shared<Texture>(Picture{.width = 2, .height = 1, .pixels = std::vector<uint8_t>(8, 255)});
  sheet->sprites = {{.name = "cash", .width = 1, .height = 1}, {.name = "token", .left = 1, .width = 1, .height = 1}};
  SetSpriteSheet("test", sheet);

  TextLayout layout;
  const TextInfo& info =
      layout.Lay("5<sprite=\"test\" name=token> + 3<sprite=\"test\" index=0>", {.size = Size, .richText = true});
  // The letters and the pictures each have a mesh of their own, as their textures differ. Two
  // pictures make 2 * 4 corners and 2 * 2 triangles with 3 indices each.
  ASSERT_EQ(info.meshes.size(), 2u);
  const TextMesh& pictures = info.meshes[1];
  EXPECT_EQ(pictures.vertexCount, 8);
  EXPECT_EQ(pictures.triangles.size(), 12u);
  EXPECT_EQ(pictures.material->MainTexture(), sheet->texture);
  EXPECT_EQ(pictures.uvs[0].x, 0.5f);
  // The character points back to where its tag begins in the source, right behind the "5".
  EXPECT_EQ(info.characters[1].textIndex, 1);
  EXPECT_GT(info.characters[2].origin, info.characters[1].topRight.x);

  const auto& leaning = layout.Lay("<i>H<sprite=\"test\" index=0>H", {.size = Size, .richText = true}).characters;
  const auto middle = [](base::Vector2 top, base::Vector2 bottom) { return (top.x + bottom.x) / 2; };
  // Italic letters have slanted sides, so the gap on either side of the picture is measured to the
  // middle of the side, halfway between its top and bottom corners.
  EXPECT_NEAR(leaning[1].topLeft.x - middle(leaning[0].topRight, leaning[0].bottomRight),
              middle(leaning[2].topLeft, leaning[2].bottomLeft) - leaning[1].topRight.x, 0.02f * Size)
      << "it stands in the middle, also between italic letters";
  // Sheets are shared by the whole process; with null under the name, later tests find none.
  SetSpriteSheet("test", nullptr);
}

TEST(TextLayout, FindsTheCaretWhereSomebodyClicks) {
  TextLayout layout;
  const TextInfo& info = layout.Lay("İlk golü\nattı", {.size = Size});
  for (size_t i = 0; i < info.characters.size(); ++i) {
    const CharacterInfo& character = info.characters[i];
    if (character.character == U'\n') continue;
    const float width = character.xAdvance - character.origin;
    // A click in the left part of a letter puts the caret before it, one in the right part behind
    // it.
    EXPECT_EQ(layout.CaretIndexAt({character.origin + 0.2f * width, character.baseLine}), int32_t(i));
    EXPECT_EQ(layout.CaretIndexAt({character.origin + 0.8f * width, character.baseLine}), int32_t(i) + 1);
  }
  // The first line has characters 0 to 7 and its line feed is 8. The text has 13 in all, so a
  // click far below and to the right ends at 13.
  EXPECT_EQ(layout.CaretIndexAt({1000, 0}), 8) << "before the line feed, not behind it";
  EXPECT_EQ(layout.CaretIndexAt({1000, -1000}), 13);
  EXPECT_EQ(layout.CaretIndexAt({-5, 100}), 0);
}

TEST(TextLayout, HasEveryLetterOfTheGamesLanguagesInEveryFont) {
  constexpr std::string_view Letters =
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789.,:;!?%+-–—'\"“”„’()/&#@€•…"
      "ÀÈÉÌÒÙàèéìòùÇĞİÖŞÜçğıöşüČĆŽŠĐčćžšđ"
      "АБВГДЂЕЖЗИЈКЛЉМНЊОПРСТЋУФХЦЧЏШабвгдђежзијклљмнњопрстћуфхцчџш";
  for (const char* path : {"", "Fonts/Qanelas/Qanelas-Heavy SDF", "Fonts/Qanelas/Qanelas-ExtraBold SDF",
                           "Fonts/Qanelas/Qanelas-SemiBold SDF", "Fonts/Qanelas/Qanelas-Regular SDF",
                           "Fonts/NeusaNextStd/neusa next std compact medium 36453 SDF",
                           "Fonts/NeusaNextStd/neusa next std compact regular SDF"}) {
    const auto font = Font::Find(path);
    // Find hands out the built-in font for a missing one, so only the name tells them apart. The
    // empty path is exempt, as its font bears another name.
    EXPECT_TRUE(*path == '\0' || font->Name() == path) << "another font stands in for " << path;
    for (size_t at = 0; at < Letters.size();) {
      // NextCharacter moves on by all bytes of the letter; the start is kept so that the message
      // can show it whole.
      const size_t start = at;
      const char32_t letter = base::NextCharacter(Letters, at);
      EXPECT_TRUE(font->Face().Has(letter)) << path << " lacks " << Letters.substr(start, at - start);
    }
  }
}

TEST(Font, KeepsAccentsOffTheirLetters) {
  // Each entry holds the accented letter, the bare letter and the combining accent; "i" comes
  // without its dot, which the accent replaces.
  const std::u32string_view letters[] = {U"ìı\u0300", U"èe\u0300", U"ÒO\u0300", U"ćc\u0301", U"šs\u030C", U"ğg\u0306"};
  for (const char* path : {"", "Fonts/Qanelas/Qanelas-Heavy SDF", "Fonts/Qanelas/Qanelas-ExtraBold SDF",
                           "Fonts/Qanelas/Qanelas-SemiBold SDF", "Fonts/Qanelas/Qanelas-Regular SDF"}) {
    const auto font = Font::Find(path);
    const auto glyph = [&](char32_t character) { return *font->Face().Shape({&character, 1}, {})[0].glyph; };
    for (const std::u32string_view letter : letters) {
      const Glyph accent = glyph(letter[2]);
      // The accented letter must rise above the bare one by more than the accent's own height, or
      // there is no gap. With a letter 30 high and an accent of 10, its top has to lie above 40.
      EXPECT_GT(glyph(letter[0]).top - glyph(letter[1]).top, accent.top - accent.bottom)
          << path << " U+" << std::hex << uint32_t(letter[0]);
    }
  }
}

TEST(Font, HasAStandInForWhatIsMissingOrBroken) {
  const auto missing = Font::Find("Fonts/Nobody has drawn this one");
  EXPECT_EQ(missing, Font::Find(""));
  // Only Find puts another font in place; Load passes the failure on to its caller.
  EXPECT_THROW(Font::Load(std::vector<std::byte>(1000, std::byte('x')), "garbage"), base::FormatException);
}

// Texts come from other players: whatever they hold, each glyph has its four corners, and nothing is read beyond the
// end.
TEST(TextLayout, TakesAnyBytes) {
  // Broken and complete tags, letters of several bytes, a combining accent, and bytes that are no
  // valid UTF-8 by themselves.
  constexpr std::string_view Pieces[] = {"<",  "size=", "50%",  ">", "</", "sprite",  "=", "\"", "name=", " ",
                                         "\n", "\xFF",  "\xC4", "é", "́",   "color=#", "𝟜", "F0", "日本",  "\r"};
  // The fixed seed gives the same texts on each run, so a failure can be repeated.
  std::mt19937 random(1);
  TextLayout layout;
  for (int run = 0; run < 500; ++run) {
    std::string text;
    for (int i = random() % 12; i > 0; --i) text += Pieces[random() % std::size(Pieces)];
    // The divisors 3, 2 and 5 share no factor, so any 30 runs in a row go through all combinations
    // of automatic size, wrapping and truncation. Width and height may be 0.
    TextSettings settings = {.size = 20,
                             .autoSize = run % 3 == 0,
                             .minSize = 5,
                             .maxSize = 30,
                             .wordWrapping = run % 2 == 0,
                             .richText = true,
                             .width = float(random() % 100),
                             .height = float(random() % 60)};
    if (run % 5 == 0) settings.overflow = TextOverflow::Truncate;
    const TextInfo& info = layout.Lay(text, settings);
    size_t glyphs = 0;
    for (const CharacterInfo& character : info.characters) glyphs += character.isVisible;
    size_t vertices = 0;
    for (const TextMesh& mesh : info.meshes) {
      vertices += size_t(mesh.vertexCount);
      // A glyph has 4 corners and 6 indices, and 6 * 2 = 4 * 3.
      ASSERT_EQ(mesh.triangles.size() * 2, mesh.vertices.size() * 3);
    }
    ASSERT_EQ(vertices, 4 * glyphs) << text;
    // The result doesn't matter here: the call just has to cope with any layout, an empty one too.
    layout.CaretIndexAt({10, -10});
  }
  // One bad byte becomes one replacement character and doesn't swallow the letter behind it.
  EXPECT_EQ(base::Join(Lines(layout.Lay("a\xFFz", {.size = 20})), ""), "a\uFFFDz");
}

}  // namespace
}  // namespace platform
