#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace platform {
class Texture;
}

namespace ui {

class Control;
class ResourceResolver;

// Fetches the pictures whose source is an address. Each is asked for once, however many controls wait for it. A picture
// that came stands in the resources from then on, and those who waited are drawn anew. One that failed, or is no
// picture, changes nothing; the next refresh of such a control asks again.
class PictureDownloads {
 public:
  explicit PictureDownloads(ResourceResolver& resources) : resources(resources) {}

  static bool IsExternalSource(const std::string& path) { return path.starts_with("http"); }
  void Request(const std::string& address, Control& waiting);

 private:
  void Finish(const std::string& address, const std::shared_ptr<platform::Texture>& texture);

  ResourceResolver& resources;
  std::map<std::string, std::vector<std::weak_ptr<Control>>> pending;  // who waits for each address
  std::shared_ptr<void> life = std::make_shared<char>();               // downloads may end after this object
};

}  // namespace ui
