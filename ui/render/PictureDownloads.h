#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace platform {
class HttpTransfer;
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
  ~PictureDownloads();

  static bool IsExternalSource(const std::string& path) { return path.starts_with("http"); }
  void Request(const std::string& address, Control& waiting);

 private:
  struct Pending {
    std::shared_ptr<platform::HttpTransfer> transfer;
    std::vector<std::weak_ptr<Control>> waiting;
  };
  void Finish(const std::string& address, platform::HttpTransfer& transfer);

  ResourceResolver& resources;
  std::map<std::string, Pending> pending;
};

}  // namespace ui
