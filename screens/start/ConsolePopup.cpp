/*
 * Completes and runs typed commands, with one label for both purposes. Each change of the text
 * replaces the label with suggestions, and submitting replaces it with the command's answer, which
 * stays until the text changes again.
 */
#include "screens/start/ConsolePopup.h"

#include "base/Text.h"
#include "core/commands/Commands.h"
#include "core/commands/Completion.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr size_t MostSuggestions = 20;

// One a line, of what the text may go on with.
std::string Suggestions(const std::string& typed) {
  // At most 20 choices are asked for; if there are more, the list ends with dots.
  const core::Completion completion = core::CompleteCommand(typed, MostSuggestions);
  std::string text = completion.usage + (completion.usage.empty() ? "" : "\n");
  for (const auto& choice : completion.choices) text += choice.text + "\n";
  if (completion.hasMore) text += "...";
  return text.empty() ? "There is no such command" : text;
}

}  // namespace

void ConsolePopup::Describe(base::Description<ConsolePopup>& type) {
  using Self = ConsolePopup;
  type.Name("ConsolePopup").Base<Popup>();
  ui::SkinParts<&Self::commandInput, &Self::submitButton, &Self::logMessage>(type);
}

void ConsolePopup::OnStartInRuntime() {
  Popup::OnStartInRuntime();
  SafeSubscribe(commandInput->TextChanged, {this, &ConsolePopup::OnCommandTextChanged});
  SafeSubscribe(submitButton->Click(), {this, &ConsolePopup::OnSubmitClicked});
  // Fills the label for the text that the input starts with.
  OnCommandTextChanged();
}

void ConsolePopup::OnCommandTextChanged() { logMessage->SetText(Suggestions(commandInput->Text())); }

void ConsolePopup::OnSubmitClicked() {
  // A command that fails with base::Exception shows its message in place of an answer. Exceptions
  // of other types aren't caught here.
  try {
    const std::string answer = core::ExecuteCommand(commandInput->Text());
    logMessage->SetText(answer.empty() ? "Done" : answer);
  } catch (const base::Exception& error) {
    logMessage->SetText(error.Message());
  }
}

}  // namespace screens
