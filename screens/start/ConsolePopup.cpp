#include "screens/start/ConsolePopup.h"

#include "base/Text.h"
#include "core/commands/Commands.h"
#include "ui/skins/SkinProgram.h"

namespace screens {
namespace {

constexpr size_t MostSuggestions = 20;

std::string Usage(const core::Command& command) {
  std::string text = command.FullName();
  for (const auto& argument : command.arguments) text += " <" + argument.name + ": " + argument.type + ">";
  return text;
}

// One a line, of those whose names hold the text.
std::string Suggestions(const std::string& typed) {
  std::string text;
  size_t count = 0;
  for (const core::Command& command : core::AllCommands()) {
    if (base::ToLower(command.FullName()).find(base::ToLower(typed)) == std::string::npos) continue;
    if (++count > MostSuggestions) return text + "...";
    text += Usage(command) + "\n";
  }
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
  OnCommandTextChanged();
}

void ConsolePopup::OnCommandTextChanged() {
  const auto words = core::SplitCommandLine(commandInput->Text());
  logMessage->SetText(Suggestions(words.empty() ? "" : words.front()));
}

void ConsolePopup::OnSubmitClicked() {
  try {
    const std::string answer = core::ExecuteCommand(commandInput->Text());
    logMessage->SetText(answer.empty() ? "Done" : answer);
  } catch (const base::Exception& error) {
    logMessage->SetText(error.Message());
  }
}

}  // namespace screens
