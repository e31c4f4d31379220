#pragma once

namespace platform {

class AssetReaders;

// Textures, sounds, shaders and fonts: Resources().Load<Texture>("UI/Logo").
void AddAssetReaders(AssetReaders& readers);

}  // namespace platform
