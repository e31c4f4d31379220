/*
 * Opens a font from bytes in memory twice, with FreeType for its outlines and with HarfBuzz for
 * shaping, and turns words into placed glyphs. Shape looks a word up among the remembered ones, or
 * cuts it into runs that one face can show and has ShapePart set each run. A glyph is drawn when
 * it is first fetched: its edges become a distance field, which goes into an atlas shared by the
 * faces. Shaped words point into the glyph maps, so those are not emptied, while the words are.
 */
#include "platform/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb.h>

#include "base/Exception.h"
#include "base/Text.h"
#include "platform/text/GlyphAtlas.h"
#include "platform/text/GlyphEdges.h"

namespace platform {
namespace {

// Glyphs are drawn once, at one of these sizes. Their pictures hold the distance to the edge and serve all sizes.
constexpr int GlyphSize = 64;
constexpr int LargeGlyphSize = 192;
constexpr float LargeFrom = 140;
// A glyph of 64 has a range of 8 texels and one of 192 has 24, so both pictures reach equally far
// in parts of the font's size.
constexpr int SizeToRange = 8;
constexpr size_t MaxWords = 2'000;  // of which a screen has some hundreds; times and numbers would fill any room

}  // namespace

struct FontFace::Library {
  Library() {
    if (FT_Init_FreeType(&library) != 0) throw base::Exception("The font library does not start");
  }
  ~Library() { FT_Done_FreeType(library); }
  FT_Library library = nullptr;
};

namespace {

GlyphAtlas& Atlas() {
  static GlyphAtlas atlas;
  return atlas;
}

bool IsMark(char32_t character) { return character >= 0x300 && character < 0x370; }

}  // namespace

FontFace::FontFace(std::vector<std::byte> bytes, const std::string& name) : file(std::move(bytes)) {
  // Made with the first face. Each face holds a share, so FreeType ends only after the last face
  // is gone.
  static const auto shared = std::make_shared<Library>();
  library = shared;
  const auto* data = reinterpret_cast<const FT_Byte*>(file.data());
  // FreeType reads from these bytes for as long as the face lives and makes no copy, which is why
  // they were moved into the member first.
  if (FT_New_Memory_Face(library->library, data, FT_Long(file.size()), 0, &face) != 0 || !FT_IS_SCALABLE(face)) {
    // The destructor does not run when a constructor throws, so the face has to be released here.
    FT_Done_Face(face);
    throw base::FormatException("Not a font that can be drawn in every size: " + name);
  }
  unitsPerSize = float(face->units_per_EM);
  ascender = float(face->ascender) / unitsPerSize;
  descender = float(face->descender) / unitsPerSize;

  // This refers to the same bytes, again without a copy.
  hb_blob_t* blob = hb_blob_create(reinterpret_cast<const char*>(file.data()), unsigned(file.size()),
                                   HB_MEMORY_MODE_READONLY, nullptr, nullptr);
  hb_face_t* shape = hb_face_create(blob, 0);
  shaper = hb_font_create(shape);
  // The font keeps its own references to the face and the blob, so only the shaper is left to
  // destroy.
  hb_face_destroy(shape);
  hb_blob_destroy(blob);
  accents = std::make_unique<Accents>(face);
}

FontFace::~FontFace() {
  hb_font_destroy(shaper);
  FT_Done_Face(face);
}

bool FontFace::Has(char32_t character) const {
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(shaper, character, &glyph);
}

// May change the character to one that can be shown.
FontFace& FontFace::FaceOf(char32_t& character, std::span<FontFace* const> others) {
  // The character itself is looked for in all faces before the replacement is tried, and this face
  // goes before the others. If nobody has even the replacement, the character stays and this face
  // shows its glyph for missing ones.
  for (const char32_t shown : {character, base::ReplacementCharacter}) {
    if (!Has(shown) && std::ranges::none_of(others, [&](const FontFace* other) { return other->Has(shown); })) continue;
    character = shown;
    return Has(shown) ? *this
                      : **std::ranges::find_if(others, [&](const FontFace* other) { return other->Has(shown); });
  }
  return *this;
}

const std::vector<ShapedCharacter>& FontFace::Shape(std::u32string_view word, std::span<FontFace* const> others) {
  const auto found = words.find(word);
  if (found != words.end()) return found->second;
  if (words.size() >= MaxWords) {
    // The keys of the map are views into the strings, so both have to go together.
    words.clear();
    keys.clear();
  }

  // An entry to which no glyph belongs keeps a null glyph and no advance.
  std::vector<ShapedCharacter> shaped(word.size());
  std::u32string part;
  for (size_t start = 0; start < word.size();) {
    part = word[start];
    // Changes the character inside the part, so a replacement is what gets shaped.
    FontFace& face = FaceOf(part[0], others);
    for (size_t at = start + 1; at < word.size(); ++at) {
      char32_t character = word[at];
      // A mark stays with its letter even if the face lacks it, since accents are placed only
      // within one font. Another character ends the run when a different face shows it; the next
      // run then looks it up again.
      if (!IsMark(character) && &FaceOf(character, others) != &face) break;
      part += character;
    }
    // Clusters count from the start of the part, so the entries are handed over from there.
    face.ShapePart(part, &shaped[start]);
    start += part.size();
  }
  // Each string has its own allocation, so the view that serves as key stays valid when the vector
  // grows.
  keys.push_back(std::make_unique<std::u32string>(word));
  return words.emplace(*keys.back(), std::move(shaped)).first->second;
}

void FontFace::ShapePart(std::u32string_view part, ShapedCharacter* shaped) {
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  // At this level a mark is not merged into its letter's cluster, so a cluster is the index of one
  // character in the part.
  hb_buffer_set_cluster_level(buffer, HB_BUFFER_CLUSTER_LEVEL_CHARACTERS);
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(part.data()), int(part.size()), 0, int(part.size()));
  hb_buffer_guess_segment_properties(buffer);
  // Set after the guess, which would choose right to left for some scripts.
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);

  // Every character keeps its own glyph, so that carets and colours find their place.
  const auto off = [](const char(&name)[5]) {
    return hb_feature_t{HB_TAG(name[0], name[1], name[2], name[3]), 0, HB_FEATURE_GLOBAL_START, HB_FEATURE_GLOBAL_END};
  };
  const hb_feature_t features[] = {off("liga"), off("clig"), off("dlig"), off("calt")};
  hb_shape(shaper, buffer, features, std::size(features));

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
  for (unsigned i = 0; i < count; ++i) {
    // Several glyphs can come from one character: their advances add up, while the glyph and the
    // offset of the last one stay. Positions are in font units here, hence the division.
    ShapedCharacter& character = shaped[infos[i].cluster];
    character.glyph = &FetchGlyph(infos[i].codepoint, false);
    character.advance += float(positions[i].x_advance) / unitsPerSize;
    character.x = float(positions[i].x_offset) / unitsPerSize;
    character.y = float(positions[i].y_offset) / unitsPerSize;
  }
}

const Glyph& Glyph::ForSize(float size) const {
  // A glyph without a page came out of Draw empty and has no face either, so the page must be
  // tested before the face is used.
  return size < LargeFrom || !page ? *this : face->FetchGlyph(index, true);
}

const Glyph& FontFace::FetchGlyph(uint32_t index, bool isLarge) {
  // An address in these maps survives later insertions, so shaped characters may hold pointers to
  // the glyphs.
  auto& drawn = isLarge ? largeGlyphs : glyphs;
  const auto found = drawn.find(index);
  return found != drawn.end() ? found->second : drawn.emplace(index, Draw(index, isLarge)).first->second;
}

std::vector<Edge> FontFace::EdgesOfGlyph(uint32_t index, int32_t size) {
  // Set on every call, because the one FreeType face serves both picture sizes.
  FT_Set_Pixel_Sizes(face, 0, FT_UInt(size));
  if (FT_Load_Glyph(face, index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return {};
  // Copied out before anything else is loaded, as the next load overwrites the face's glyph slot.
  std::vector<Edge> edges = EdgesOf(face->glyph->outline);
  const Accents::Parts* const parts = accents->PartsOf(index);
  if (!parts || !Accents::TouchesItsLetter(edges, float(size))) return edges;
  // Both parts take the same way, so a part that is itself composed is joined in its turn.
  return Accents::Join(EdgesOfGlyph(parts->letter, size), EdgesOfGlyph(parts->accent, size), float(size));
}

Glyph FontFace::Draw(uint32_t index, bool isLarge) {
  const int size = isLarge ? LargeGlyphSize : GlyphSize;
  const int range = size / SizeToRange;
  const DistanceField field(EdgesOfGlyph(index, size), range);
  // An empty glyph is remembered like any other and is not drawn again.
  if (field.values.empty()) return {};

  // A shadow is read from up to a range beside the glyph, where nothing else may lie.
  const GlyphAtlas::Place place = Atlas().Add(field.width, field.height, range + 2);
  place.page->Write(place.x, place.y, field.width, field.height, field.values.data());
  // The field has a border of one range on each side, which is taken off for the glyph's own box.
  // At size 64 a field that begins at -4 gives a left side of (-4 + 8) / 64 = 0.0625. The margin
  // and the texture coordinates reach one texel beyond that border.
  const auto side = float(place.page->Width()), scale = 1 / float(size);
  return {
      .face = this,
      .index = index,
      .page = place.page,
      .left = float(field.left + range) * scale,
      .bottom = float(field.bottom + range) * scale,
      .right = float(field.left + field.width - range) * scale,
      .top = float(field.bottom + field.height - range) * scale,
      .margin = float(range + 1) * scale,
      .uvMin = {float(place.x - 1) / side, float(place.y - 1) / side},
      .uvMax = {float(place.x + field.width + 1) / side, float(place.y + field.height + 1) / side},
      .range = float(range),
  };
}

}  // namespace platform
