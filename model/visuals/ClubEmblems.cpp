#include "model/visuals/ClubEmblems.h"

#include <set>

#include "core/QvLog.h"
#include "model/visuals/VisualSettings.h"

namespace model {

const std::string& PictureOfEmblem(int32_t emblemId) {
  const auto& emblems = VisualSettings::I().teamEmblemSrcs;
  if (emblemId >= 0 && size_t(emblemId) < emblems.size()) return emblems[size_t(emblemId)];
  static std::set<int32_t> told;  // a table would say it again and again
  if (told.insert(emblemId).second)
    core::QvLog::Logger()->Warning("There is no emblem " + std::to_string(emblemId), "VisualSettings");
  return emblems.at(0);
}

}  // namespace model
