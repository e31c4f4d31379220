/*
 * Answers questions about positions from a constant table and finds the texts for positions and
 * rarities. The table has a row for each position, at the index that is the position's number, and
 * At is the one way into it. So a new position needs its row at exactly its own number, or the
 * rows after it answer for the wrong positions.
 */
#include "model/squad/PositionOnPitchUtil.h"

#include "content/text/QvLocalization.h"

namespace model {
namespace {

using enum Communication::PositionOnPitch;
using Communication::PositionOnPitch;

// Gives each list static storage, so the spans in the table stay valid for the whole run.
template <PositionOnPitch... Positions>
constexpr PositionOnPitch Similar[] = {Positions...};

struct PositionInfo {
  // The line and the simple position are independent: DML counts as Midfield here, yet simplifies
  // to DC.
  LineOnPitch line;
  PositionOnPitch simple;
  PositionOnPitch supported;  // where he stands in pictures that know fewer positions
  std::span<const PositionOnPitch> similar;
};

// By the numbers of the positions.
constexpr PositionInfo Positions[] = {
    {LineOnPitch::Goalkeeper, GK, GK, Similar<GK>},         {LineOnPitch::Defense, DC, DC, Similar<DC, DL, DR>},
    {LineOnPitch::Midfield, MC, MC, Similar<MC, ML, MR>},   {LineOnPitch::Attack, ST, ST, Similar<ST, AMC>},
    {LineOnPitch::Defense, DC, DL, Similar<DL, DC, DML>},   {LineOnPitch::Defense, DC, DR, Similar<DR, DC, DMR>},
    {LineOnPitch::Midfield, DC, ML, Similar<DML, DMC, DL>}, {LineOnPitch::Midfield, DC, MC, Similar<DMC, DC>},
    {LineOnPitch::Midfield, DC, MR, Similar<DMR, DMC, DR>}, {LineOnPitch::Midfield, MC, ML, Similar<ML, DML, MC>},
    {LineOnPitch::Midfield, MC, MR, Similar<MR, MC, DMR>},  {LineOnPitch::Attack, ST, ST, Similar<AML, AMC>},
    {LineOnPitch::Attack, ST, MC, Similar<AMC, ST>},        {LineOnPitch::Attack, ST, ST, Similar<AMR, AMC>},
};

const PositionInfo& At(PositionOnPitch position) {
  // Must come before the index, since a number outside the enum would read past the table.
  if (!base::IsDefined(position)) throw base::ArgumentOutOfRangeException("position: " + base::ToText(position));
  return Positions[size_t(position)];
}

}  // namespace

LineOnPitch PositionOnPitchUtil::ToLine(PositionOnPitch pitchPosition) { return At(pitchPosition).line; }
PositionOnPitch PositionOnPitchUtil::Simplify(PositionOnPitch position) { return At(position).simple; }

PositionOnPitch PositionOnPitchUtil::FilterNotSupportedPositions(PositionOnPitch position) {
  // An undefined position comes back unchanged here, while the other lookups throw. Of the defined
  // ones, AMC becomes MC and AML becomes ST.
  return base::IsDefined(position) ? At(position).supported : position;
}

// The relation doesn't run both ways: ML lists DML, but DML doesn't list ML.
std::span<const PositionOnPitch> PositionOnPitchUtil::GetSimilar(PositionOnPitch position) {
  return At(position).similar;
}

std::string PositionOnPitchUtil::GetName(PositionOnPitch position) {
  return content::QvLocalization::Get("PositionOnPitch_" + base::ToText(position));
}

std::string PositionOnPitchUtil::GetShortName(PositionOnPitch position) {
  return content::QvLocalization::Get("PositionOnPitch_Short_" + base::ToText(position));
}

std::string PlayerRarityExtensions::Localize(Communication::PlayerRarity rarity) {
  return content::QvLocalization::Get("PlayerRarity_" + base::ToText(rarity));
}

std::string PlayerRarityExtensions::LocalizeLong(Communication::PlayerRarity rarity) {
  return content::QvLocalization::Get("PlayerRarityLong_" + base::ToText(rarity));
}

}  // namespace model
