/*
 * Passes sound calls on to the one installed system, or answers with a silent default while there
 * is none or it isn't ready. All static calls share one slot: Initialize fills it, the forwarding
 * calls check IsInitialized first, and Terminate empties it so that another system can be
 * installed. Below them is a simple system built on two players, where an event name becomes a
 * clip to play and StopAll takes the music away too.
 */
#include "content/audio/AudioSystem.h"

#include "base/Exception.h"
#include "content/audio/AudioModuleSettings.h"
#include "core/QvLog.h"
#include "core/helpers/StringExtensions.h"
#include "platform/scene/SceneNode.h"

namespace content {
namespace {

// The pointer sits on the heap and isn't destroyed at exit, so destructors of other static objects
// still find a valid slot.
std::shared_ptr<IAudioSystem>& Installed() {
  static auto& system = *new std::shared_ptr<IAudioSystem>;
  return system;
}

}  // namespace

void AudioSystem::Initialize(std::shared_ptr<IAudioSystem> audioSystem) {
  if (Installed()) core::QvLog::FatalError("AudioSystem is already initialized");
  Installed() = std::move(audioSystem);
}

// An installed system that isn't ready counts as missing: calls made meanwhile are dropped, not
// queued.
bool AudioSystem::IsInitialized() { return Installed() && Installed()->Initialized(); }
const std::shared_ptr<IAudioSystem>& AudioSystem::UnderlyingAudioSystem() { return Installed(); }

void AudioSystem::Terminate() {
  // The system has to be told while the slot still holds it. Other owners of the pointer may keep
  // the object alive afterwards.
  if (IsInitialized()) Installed()->Terminate();
  Installed() = nullptr;
}

uint32_t AudioSystem::PostEvent(const std::string& eventName, SceneNode* sourceSceneNode, bool debugEvent) {
  // With OnlyDebugEvents set, PostEvent("goal") ends here with 0, while the same call with
  // debugEvent = true goes through. The flag itself isn't passed on.
  if (!IsInitialized() || core::IsNullOrWhiteSpace(eventName) || (OnlyDebugEvents && !debugEvent)) return 0;
  return Installed()->PostEvent(eventName, sourceSceneNode);
}

bool AudioSystem::SetSwitch(const std::string& switchGroup, const std::string& switchState,
                            SceneNode* sourceSceneNode) {
  return IsInitialized() && Installed()->SetSwitch(switchGroup, switchState, sourceSceneNode);
}

void AudioSystem::Load(const std::string& name, IAudioSystem::LoadFinished callback) {
  // Without a ready system the callback is dropped uncalled, so nothing may depend on its coming.
  if (IsInitialized()) Installed()->Load(name, std::move(callback));
}

bool AudioSystem::Load(const std::string& name, std::span<const std::byte> data) {
  return IsInitialized() && Installed()->Load(name, data);
}

void AudioSystem::Unload(const std::string& name) {
  if (IsInitialized()) Installed()->Unload(name);
}

void AudioSystem::UnloadAll() {
  if (IsInitialized()) Installed()->UnloadAll();
}

void AudioSystem::SetParameter(const std::string& parameterName, float value, SceneNode* sourceSceneNode) {
  if (IsInitialized()) Installed()->SetParameter(parameterName, value, sourceSceneNode);
}

float AudioSystem::GetParameter(const std::string& parameterName, SceneNode* sourceSceneNode) {
  return IsInitialized() ? Installed()->GetParameter(parameterName, sourceSceneNode)
                         : std::numeric_limits<float>::quiet_NaN();
}

void AudioSystem::StopAll(SceneNode* sourceSceneNode) {
  if (IsInitialized()) Installed()->StopAll(sourceSceneNode);
}

uint32_t AudioPlayerAudioSystem::PostEvent(const std::string& eventName, SceneNode* sourceSceneNode) {
  const auto source = audioPlayer->PlayWithPredefinedVolume(eventName);
  // A sound without a node keeps the distances and blend it started with.
  if (!source || !sourceSceneNode) return 0;
  const auto& settings = AudioModuleSettings::I();
  platform::AudioSource& sound = source->BaseAudioSource();
  sound.minDistance = settings.Sound3DMinDistance;
  sound.maxDistance = settings.Sound3DMaxDistance;
  sound.spatialBlend = settings.SpatialBlend;
  // The position is taken once, at the start. The sound doesn't follow a node that moves later.
  source->Node().SetLocalPosition(sourceSceneNode->Position());
  return 0;
}

void AudioPlayerAudioSystem::StopAll(SceneNode*) {
  audioPlayer->StopAllSources();
  // Stopping the source alone wouldn't last: the player's Update would find it silent and start
  // the next clip. An empty playlist prevents that.
  musicPlayer->SetPlaylist({});
}

bool AudioPlayerAudioSystem::SetSwitch(const std::string&, const std::string&, SceneNode*) {
  throw base::NotImplementedException();
}
void AudioPlayerAudioSystem::Load(const std::string&, LoadFinished) { throw base::NotImplementedException(); }
bool AudioPlayerAudioSystem::Load(const std::string&, std::span<const std::byte>) {
  throw base::NotImplementedException();
}
void AudioPlayerAudioSystem::Unload(const std::string&) { throw base::NotImplementedException(); }
void AudioPlayerAudioSystem::UnloadAll() { throw base::NotImplementedException(); }
bool AudioPlayerAudioSystem::SetParameter(const std::string&, float, SceneNode*) {
  throw base::NotImplementedException();
}
float AudioPlayerAudioSystem::GetParameter(const std::string&, SceneNode*) { throw base::NotImplementedException(); }

}  // namespace content
