#pragma once

#include <optional>

#include "model/state/GameModel.h"

namespace content {
struct LanguageInfo;
}

namespace model {

// Changes the language that the user plays in, on the server and here.
class LanguageModel : public GameModel<LanguageModel> {
 public:
  // Whether it came, and the id of the one before. The choice stays for the next start in either case.
  core::QvDelegate<bool, std::optional<int32_t>> LanguageChangingFinished{"LanguageChangingFinished"};

  void ChangeLanguage(const content::LanguageInfo& newLanguage);  // nothing while another change is under way
  void Clear() override;

 private:
  void DoChangeLanguage(const content::LanguageInfo& language);
  void OnLanguageChanged(std::optional<int32_t> oldLanguageId) { Finish(true, oldLanguageId); }
  void OnLanguageChangeFailed();
  void StopListening();
  void Finish(bool success, std::optional<int32_t> oldLanguageId);

  bool isProcessing = false;
};

}  // namespace model
