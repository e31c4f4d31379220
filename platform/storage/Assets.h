#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "base/Callback.h"
#include "platform/storage/File.h"

namespace platform {

// How files become objects: for each type the endings of its files and the function that reads one. Rooms that have
// such a type add it at start-up.
//
//   readers.Add<Texture>({".png", ".jpg"}, [](const std::string& path, std::span<const std::byte> bytes) { ... });
class AssetReaders {
 public:
  template <class Asset>
  using Read = base::Callback<std::shared_ptr<Asset>(const std::string& path, std::span<const std::byte> bytes)>;

  template <class Asset>
  void Add(std::vector<std::string> endings, Read<Asset> read) {
    readers[typeid(Asset)] = {std::move(endings),
                              [read = std::move(read)](const std::string& path, std::span<const std::byte> bytes) {
                                return std::static_pointer_cast<void>(read(path, bytes));
                              }};
  }

 private:
  friend class Assets;
  struct Reader {
    std::vector<std::string> endings;
    Read<void> read;
  };
  std::map<std::type_index, Reader> readers;
};

// A set of files that are found by their short path, without the ending: "UI/Shop" is UI/Shop.json. The whole path
// works as well. Letters count as they stand.
//
//   if (auto metadata = assets.FindText("Sounds/metadata")) ...   none when it is absent
//   auto pitch = assets.Load<Texture>("Pitch/Grass");             an error that names the path
//
// For the main thread.
class Assets {
 public:
  // `readers` must outlive it.
  explicit Assets(const AssetReaders& readers) : readers(readers) {}
  virtual ~Assets() = default;

  bool IsAvailable(std::string_view path) const { return FindFile(path) != nullptr; }

  // The short paths of a folder and all folders in it, or of all; sorted.
  std::vector<std::string> Paths(std::string_view folder = "") const;

  // The whole paths of all files; sorted.
  std::vector<std::string> FileNames() const;

  // Of several files with this short path, the first by ending.
  std::optional<std::vector<std::byte>> FindBytes(std::string_view path) const;
  std::optional<std::string> FindText(std::string_view path) const;
  std::vector<std::byte> LoadBytes(std::string_view path) const;
  std::string LoadText(std::string_view path) const;

  // One object a path, shared by all who ask. None when there is no such file, or only of another type.
  template <class Asset>
  std::shared_ptr<Asset> Find(std::string_view path) {
    return std::static_pointer_cast<Asset>(FindObject(path, typeid(Asset)));
  }
  template <class Asset>
  std::shared_ptr<Asset> Load(std::string_view path) {
    auto asset = Find<Asset>(path);
    if (!asset) FailMissing(path);
    return asset;
  }

  // Of a type that is known at run time only; Find is this with a name.
  std::shared_ptr<void> FindObject(std::string_view path, std::type_index type);

  // Forgets the objects that nobody else holds.
  void UnloadUnused();

 protected:
  void AddFile(const std::string& name);
  virtual std::vector<std::byte> ReadFileNamed(const std::string& name) const = 0;

 private:
  const std::string* FindFile(std::string_view path) const;
  [[noreturn]] void FailMissing(std::string_view path) const;

  const AssetReaders& readers;
  std::map<std::string, std::vector<std::string>, std::less<>> files;  // names by short path
  std::map<std::pair<std::type_index, std::string>, std::shared_ptr<void>> objects;
};

// The files of a folder, as they lie there now.
class ResourceFolder : public Assets {
 public:
  ResourceFolder(Path folder, const AssetReaders& readers);

 private:
  std::vector<std::byte> ReadFileNamed(const std::string& name) const override { return ReadFile(folder / name); }

  Path folder;
};

// Of the running game.
AssetReaders& Readers();
ResourceFolder& Resources();

}  // namespace platform
