#pragma once

#include <string>

namespace core {

// How often sections of code ran, and for how long. Sections nest; the main thread only.
//
//   QvProfiler::BeginSample("Passes");
//   ...
//   QvProfiler::EndSample();
//   QvProfiler::PrintAllProfilers();
class QvProfiler {
 public:
  static void BeginSample(const std::string& name);
  static void EndSample();  // throws where none is open

  static const std::string& CurrentQvProfile();  // the innermost open section; empty where there is none
  static double LastSampleElapsedMilliseconds();
  static void SetLastSampleElapsedMilliseconds(double value);

  static std::string PrintAllProfilers();  // into the log as well, the longest first
  static void ResetAllProfilers();         // open sections can still be ended
};

}  // namespace core
