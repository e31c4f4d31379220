/*
 * Renders a few fixed web pages from the game's text tables. The request's path is looked up in a
 * constant table that gives the keys of title and text, the query gives the language, and the text
 * is cut at its line breaks into paragraphs that go into one html frame. Nothing is kept between
 * calls.
 */
#include "backend/web/Pages.h"

#include <algorithm>

#include "backend/game/Texts.h"
#include "base/Text.h"
#include "core/helpers/StringFormat.h"

namespace backend {
namespace {

struct Page {
  std::string_view path;
  const char *titleKey, *textKey;
};
constexpr Page Pages[] = {{"/privacy", "Settings_PrivacyPolicy", "WebPage_privacyText"},
                          {"/terms", "Settings_Terms", "WebPage_termsText"},
                          {"/support", "WebPage_supportTitle", "WebPage_supportText"},
                          {"/update", "WebPage_updateTitle", "WebPage_updateText"}};

// The css braces are doubled because {0} and {1} mark the places for title and paragraphs, and a
// single brace would count as such a mark.
constexpr const char* Frame = R"(<!DOCTYPE html>
<html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>{0}</title>
<style>
  body {{ margin: 0 auto; padding: 8vh 1.5em; max-width: 34em; background: #0b1030; color: #fff;
         font: 1.15em/1.6 system-ui, sans-serif; }}
  h1 {{ color: #fdff38; font-style: italic; line-height: 1.2; }}
</style>
<h1>{0}</h1>
{1}
</html>
)";

}  // namespace

std::optional<WebAnswer> AnswerPage(const WebRequest& request) {
  // Whole paths are compared, so "/terms/" finds nothing and the caller goes on to its other
  // paths.
  const auto* const page = std::ranges::find(Pages, std::string_view(request.path), &Page::path);
  if (page == std::end(Pages)) return std::nullopt;
  const auto language = request.query.find("language_code");
  const content::TextTable texts = TextsFor(language == request.query.end() ? "" : language->second);
  std::string paragraphs;
  for (const std::string& paragraph : base::Split(texts.at(page->textKey), "\n"))
    paragraphs += "<p>" + paragraph + "</p>\n";
  return WebAnswer{.type = "text/html; charset=utf-8",
                   .body = core::Substitute(Frame, texts.at(page->titleKey), paragraphs)};
}

}  // namespace backend
