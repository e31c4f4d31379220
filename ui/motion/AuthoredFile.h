#pragma once

#include "core/QvLog.h"
#include "ui/render/HostraInfrastructure.h"
#include "ui/tree/Application.h"

namespace ui {

// An animation from its file, one object for all who ask. None where there is no such file; a broken one is reported.
template <class T>
std::shared_ptr<const T> LoadAuthored(const Application& app, const std::string& path) {
  auto* infrastructure = dynamic_cast<HostraInfrastructure*>(app.Infrastructure());
  if (!infrastructure || path.empty()) return nullptr;
  try {
    return infrastructure->ResourceResolver().GetObject<T>(path);
  } catch (...) {
    core::QvLog::FatalError("Failed reading " + path, base::Exception::Current());
    return nullptr;
  }
}

}  // namespace ui
