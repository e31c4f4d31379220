/*
 * Tells the asset readers which file endings belong to which type and how to make the object:
 * textures and sounds from the bytes, shaders and fonts by path.
 */
#include "platform/render/AssetTypes.h"

#include "platform/audio/AudioClip.h"
#include "platform/render/Shader.h"
#include "platform/render/Texture.h"
#include "platform/storage/Assets.h"
#include "platform/text/Font.h"

namespace platform {

void AddAssetReaders(AssetReaders& readers) {
  readers.Add<Texture>({".png"}, [](const std::string& path, std::span<const std::byte> file) {
    return Texture::Load(path, {file.begin(), file.end()});
  });
  readers.Add<AudioClip>({".wav"}, &AudioClip::FromWav);
  // These know their files by their paths, and have one object for each.
  readers.Add<Shader>({".shader"}, [](const std::string& path, std::span<const std::byte>) {
    // Find gives a pointer to a const shader, while the reader hands out a plain one; both share
    // the same object.
    return std::const_pointer_cast<Shader>(Shader::Find(path));
  });
  readers.Add<Font>({".otf", ".ttf"},
                    [](const std::string& path, std::span<const std::byte>) { return Font::Find(path); });
}

}  // namespace platform
