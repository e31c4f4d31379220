#pragma once

#include <map>

#include "communication/session/SessionSettings.h"
#include "core/registry/GenericSingleton.h"

namespace communication {

// The session settings of each kind of server.
struct ServerCommunicationSettings : core::GenericSingleton<ServerCommunicationSettings> {
  static ServerCommunicationSettings& I() { return Instance(); }

  SessionSettings defaultSessionSettings;             // of those without settings of their own
  std::map<int32_t, SessionSettings> sessionSettings;  // by ServerType

  const SessionSettings& operator[](int32_t serverType) const {
    const auto own = sessionSettings.find(serverType);
    return own == sessionSettings.end() ? defaultSessionSettings : own->second;
  }
  void Set(int32_t serverType, SessionSettings settings) { sessionSettings[serverType] = std::move(settings); }
};

inline void Describe(base::Description<ServerCommunicationSettings>& type) {
  type.Name("ServerCommunicationSettings")
      .Field<&ServerCommunicationSettings::defaultSessionSettings>("DefaultSessionSettings")
      .Field<&ServerCommunicationSettings::sessionSettings>("SessionSettings");
}

// The game world's sessions outlast their connections, and it tells the time.
struct ServerCommunicationSettingsClean : ServerCommunicationSettings {
  ServerCommunicationSettingsClean() {
    sessionSettings[ServerType::World] = {.useSessionLayerLogic = true, .synchronizeTime = true};
  }
};

inline void Describe(base::Description<ServerCommunicationSettingsClean>& type) {
  type.Name("ServerCommunicationSettingsClean").Base<ServerCommunicationSettings>();
}

}  // namespace communication
