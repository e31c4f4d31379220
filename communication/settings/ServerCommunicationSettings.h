/*
 * Chooses the session settings for a type of server, with one default set for the types that have
 * no entry. The game's own version starts with an entry for the world server, and its description
 * adds nothing to that of the base.
 */
#pragma once

#include <map>

#include "communication/session/SessionSettings.h"
#include "core/settings/SettingsKeeper.h"

namespace communication {

// How to talk to each kind of server.
struct ServerCommunicationSettings : core::QvSettings<ServerCommunicationSettings> {
  SessionSettings defaultSessionSettings;              // of those that have none of their own
  std::map<int32_t, SessionSettings> sessionSettings;  // by ServerType

  // Uses find because the map's own operator[] would insert a missing entry and cannot be called
  // on a const map. An entry replaces the defaults as a whole and is not merged with them. The
  // reference points into this object, so it must not outlive it or the entry.
  const SessionSettings& operator[](int32_t serverType) const {
    const auto found = sessionSettings.find(serverType);
    return found == sessionSettings.end() ? defaultSessionSettings : found->second;
  }
};

struct ServerCommunicationSettingsClean : ServerCommunicationSettings {
  ServerCommunicationSettingsClean() {
    // Members not named here take the defaults of SessionSettings itself, not the values in
    // defaultSessionSettings.
    sessionSettings[ServerType::World] = {.useSessionLayerLogic = true, .synchronizeTime = true};
  }
};

inline void Describe(base::Description<ServerCommunicationSettings>& type) {
  type.Name("ServerCommunicationSettings");
  type.Field<&ServerCommunicationSettings::defaultSessionSettings>("DefaultSessionSettings");
  type.Field<&ServerCommunicationSettings::sessionSettings>("SessionSettings");
}

inline void Describe(base::Description<ServerCommunicationSettingsClean>& type) {
  type.Name("ServerCommunicationSettingsClean").Base<ServerCommunicationSettings>();
}

}  // namespace communication
