#include "core/QvProfiler.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <map>
#include <memory>
#include <vector>

#include "core/QvLog.h"
#include "core/S.h"
#include "core/helpers/FStack.h"
#include "core/helpers/StringFormat.h"

namespace core {
namespace {

using Clock = std::chrono::steady_clock;

// Of all sections with one name.
struct QvProfilerItem {
  std::string name;
  int32_t count = 0;
  Clock::duration elapsed = {};  // without what runs
  Clock::duration elapsedAtLastEnd = {};
  Clock::time_point start;
  bool isRunning = false;

  void Start() {
    if (!std::exchange(isRunning, true)) start = Clock::now();
  }
  void Stop() {
    if (std::exchange(isRunning, false)) elapsed += Clock::now() - start;
  }
  Clock::duration Total() const { return isRunning ? elapsed + (Clock::now() - start) : elapsed; }
};

struct Profile : S<Profile> {
  std::map<std::string, std::shared_ptr<QvProfilerItem>> items;
  FStack<std::shared_ptr<QvProfilerItem>> open;
  double lastSample = 0;
};

double Milliseconds(Clock::duration time) { return std::chrono::duration<double, std::milli>(time).count(); }

}  // namespace

void QvProfiler::BeginSample(const std::string& name) {
  Profile& profile = Profile::I();
  auto& item = profile.items[name];
  if (!item) item = std::make_shared<QvProfilerItem>(QvProfilerItem{.name = name});
  profile.open.Push(item);
  ++item->count;
  item->Start();
}

void QvProfiler::EndSample() {
  Profile& profile = Profile::I();
  const auto item = profile.open.Pop();
  item->Stop();
  profile.lastSample = Milliseconds(item->elapsed - item->elapsedAtLastEnd);
  item->elapsedAtLastEnd = item->elapsed;
}

const std::string& QvProfiler::CurrentQvProfile() {
  static const std::string none;
  const Profile& profile = Profile::I();
  return profile.open.Count() > 0 ? profile.open.Peek()->name : none;
}

double QvProfiler::LastSampleElapsedMilliseconds() { return Profile::I().lastSample; }
void QvProfiler::SetLastSampleElapsedMilliseconds(double value) { Profile::I().lastSample = value; }

std::string QvProfiler::PrintAllProfilers() {
  std::vector<std::pair<double, const QvProfilerItem*>> items;
  for (const auto& [name, item] : Profile::I().items) items.emplace_back(Milliseconds(item->Total()), item.get());
  std::ranges::stable_sort(items, std::greater{}, [](const auto& each) { return each.first; });
  std::string text;
  for (const auto& [total, item] : items)
    text += Substitute("{0} - Total: {1:0.00}, Count: {2}, Avg: {3:0.00000}\n", item->name, total, item->count,
                       total / item->count);
  QvLog::Logger()->Info(text);
  return text;
}

void QvProfiler::ResetAllProfilers() { Profile::I().items.clear(); }

}  // namespace core
