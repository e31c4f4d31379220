#include "model/languages/LocalizatorClean.h"

#include "communication/settings/LocationSettings.h"
#include "communication/settings/VersionSettings.h"
#include "content/AnalyticsOutlet.h"
#include "content/download/FileCache.h"
#include "content/text/LanguageInfo.h"
#include "content/text/LocalizationSettings.h"
#include "core/QvLog.h"
#include "core/registry/IoCContainer.h"
#include "core/storage/PlayerPrefVariables.h"

namespace model {
namespace {

using content::LanguageInfo;

constexpr int32_t LoadingFailedEvent = 417;

auto& CachedLocalizationVersion() { return core::PlayerPrefVariables::GetInt("LastLocalizationVersion"); }

}  // namespace

void LocalizatorClean::Initialize() {
  const std::string& path = content::LocalizationSettings::I().embeddedLocalizationResourcePath;
  languagesChain = {path.empty() ? std::make_shared<content::Vocabulary>()
                                 : std::make_shared<content::Vocabulary>(path, &LanguageInfo::English)};
}

std::string LocalizatorClean::Get(const std::string& key, Parameters parameters) const {
  for (auto vocabulary = languagesChain.rbegin(); vocabulary != languagesChain.rend(); ++vocabulary) {
    const std::string* text = (*vocabulary)->Get(key);
    if (!text || text->empty()) continue;
    try {
      return content::FillPlaceholders(*text, parameters);
    } catch (const base::Exception& error) {
      core::QvLog::FatalError("Exception during localization placeholders replacement.", error);
      return *text;
    }
  }
  return "";
}

void LocalizatorClean::ChangeLanguage(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) {
  const bool isThere = &language == &LanguageInfo::Default || &language == &LanguageInfo::ShowKeysLang ||
                       &language == CurrentLanguage()->LanguageInfo();
  isThere ? LanguageChanged.Dispatch(oldLanguageId) : UpdateLocalizationsFromWeb(language, oldLanguageId);
}

content::Url LocalizatorClean::GetZippedLocalizationURL(const LanguageInfo& language, int32_t versionToLoad) {
  return content::Url::CreateVersioned(
      communication::LocationSettings::I().GetLocalizationFileUrl(versionToLoad, language), versionToLoad,
      "locales/" + std::string(language.code), {}, content::CompressionMethod::Zip);
}

void LocalizatorClean::UpdateLocalizationsFromWeb(const LanguageInfo& language, std::optional<int32_t> oldLanguageId) {
  const int32_t version =
      std::max(communication::VersionSettings::I().Localization(), CachedLocalizationVersion().GetValueOrDefault(0));
  const int32_t ticket = ++lastFileDownloadRequestId;
  content::DownloadManager::I()
      ->Download(GetZippedLocalizationURL(language, version))
      ->OnDone([this, alive = std::weak_ptr(life), &language, oldLanguageId, version,
                ticket](core::ITask<content::Downloaded>& download) {
        if (alive.expired()) return;
        if (ticket != lastFileDownloadRequestId)
          return core::QvLog::Error("Callback localization different " + std::to_string(lastFileDownloadRequestId),
                                    "Settings");
        if (!download.IsSuccessful())
          return Fail(download.Exception() ? download.Exception()->Text() : "Download failed");
        try {
          Install(download.Result(), language);
        } catch (...) {
          const auto error = base::Exception::Current();
          content::DownloadManager::I()->FileCache()->Delete(
              download.Result()->url.cacheKey);  // or it would come again
          return Fail(error.Message());
        }
        CachedLocalizationVersion().SetValue(version);
        LanguageChanged.Dispatch(oldLanguageId);
      });
}

void LocalizatorClean::Install(const content::Downloaded& file, const LanguageInfo& language) {
  const auto vocabulary = std::make_shared<content::Vocabulary>(*file->Data(), &language);
  if (vocabulary->Keys().empty()) throw base::FormatException("The file has no texts");
  languagesChain.resize(1);
  languagesChain.push_back(vocabulary);
}

void LocalizatorClean::Fail(const std::string& message) {
  core::QvLog::Error("Localization not loaded correctly. Error message: " + message, "Settings");
  if (core::InjectionMapper::HasInstance<content::AnalyticsOutlet>())
    core::InjectionMapper::ResolveInstance<content::AnalyticsOutlet>()->Track(LoadingFailedEvent,
                                                                              {{"Error message", message}});
  LanguageChangeFailed.Dispatch();
}

}  // namespace model
