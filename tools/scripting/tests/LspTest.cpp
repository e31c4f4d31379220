#include <gtest/gtest.h>

#include "tools/scripting/lsp/Initialization.h"
#include "tools/scripting/lsp/Messages.h"

namespace lsp {
namespace {

using core::JsonMapper;

template <class Record>
std::string Again(std::string_view text) {
  return JsonMapper::ToJson(JsonMapper::ToObject<Record>(text));
}

TEST(Lsp, WritesEachMessageAsItWasRead) {
  const struct {
    std::string (*again)(std::string_view);
    const char* text;
  } messages[] = {
      {&Again<Notification>, R"({"jsonrpc":"2.0","method":"initialized","params":{}})"},
      {&Again<Notification>, R"({"jsonrpc":"2.0","method":"exit"})"},
      {&Again<ResponseMessage>, R"({"jsonrpc":"2.0","result":null,"id":7})"},
      {&Again<ResponseMessage>, R"({"jsonrpc":"2.0","id":null,"error":{"code":-32700,"message":"Not JSON"}})"},
      {&Again<DidOpenTextDocumentParams>,
       R"({"textDocument":{"uri":"file:///a.script","languageId":"script","version":1,"text":"wait 1\n"}})"},
      {&Again<DidChangeTextDocumentParams>,
       R"({"textDocument":{"uri":"file:///a.script","version":2},"contentChanges":[)"
       R"({"range":{"start":{"line":0,"character":5},"end":{"line":0,"character":6}},"rangeLength":1,"text":"2"},)"
       R"({"text":"stop"}]})"},
      {&Again<CompletionParams>, R"({"textDocument":{"uri":"file:///a.script"},"position":{"line":4,"character":0},)"
                                 R"("context":{"triggerKind":2,"triggerCharacter":"."}})"},
      {&Again<CompletionList>,
       R"({"isIncomplete":false,"items":[{"label":"AddCurrency","kind":2,)"
       R"("documentation":{"kind":"markdown","value":"*Hard* or *Soft*"},"deprecated":false,"insertText":"",)"
       R"("insertTextFormat":1,"commitCharacters":[]},{"label":"wait"}]})"},
      {&Again<DocumentSymbol>,
       R"({"name":"Outer","kind":12,"range":{"start":{"line":0,"character":0},"end":{"line":9,"character":1}},)"
       R"("selectionRange":{"start":{"line":0,"character":0},"end":{"line":0,"character":5}},"children":[)"
       R"({"name":"Inner","kind":13,"range":{"start":{"line":1,"character":0},"end":{"line":1,"character":1}},)"
       R"("selectionRange":{"start":{"line":1,"character":0},"end":{"line":1,"character":1}}}]})"},
      {&Again<PublishDiagnosticsParams>,
       R"({"uri":"file:///a.script","diagnostics":[)"
       R"({"code":404,"range":{"start":{"line":0,"character":0},"end":{"line":0,"character":1}},"message":"?"},)"
       R"({"code":"name","range":{"start":{"line":0,"character":0},"end":{"line":0,"character":1}},"severity":1,)"
       R"("message":"?"},)"
       R"({"range":{"start":{"line":0,"character":0},"end":{"line":0,"character":1}},"message":"?"}]})"},
      {&Again<InitializeResult>,
       R"({"capabilities":{"codeActionProvider":true,"textDocumentSync":{"openClose":true,"change":2},)"
       R"("hoverProvider":true,"completionProvider":{"triggerCharacters":["."]},)"
       R"("workspace":{"workspaceFolders":{"changeNotifications":"folders","supported":true}}}})"},
      {&Again<InitializeResult>, R"({"capabilities":{"codeActionProvider":{"codeActionKinds":["quickfix"]}}})"},
  };
  for (const auto& [again, text] : messages) EXPECT_EQ(again(text), text);
}

TEST(Lsp, UnderstandsAnEditorThatKnowsMore) {
  const auto params = JsonMapper::ToObject<InitializeParams>(R"({
    "processId": 4242, "clientInfo": {"name": "editor", "version": "1.9"}, "locale": "en", "rootPath": null,
    "rootUri": null, "trace": "off", "workspaceFolders": [{"uri": "file:///scripts", "name": "scripts"}],
    "initializationOptions": {"depth": null},
    "capabilities": {
      "general": {"positionEncodings": ["utf-16"]},
      "workspace": {"applyEdit": true, "workspaceEdit": {"documentChanges": true, "failureHandling": "undo"}},
      "textDocument": {
        "synchronization": {"dynamicRegistration": true, "didSave": true},
        "completion": {"contextSupport": true, "completionItem": {"snippetSupport": true, "tagSupport": {"valueSet": [1]}},
                       "completionItemKind": {"valueSet": [1, 25]}},
        "rename": {"prepareSupport": true}}}})");
  EXPECT_EQ(params.processId, 4242);
  EXPECT_EQ(params.rootUri, std::nullopt);
  EXPECT_EQ(params.workspaceFolders->at(0).Uri, "file:///scripts");
  EXPECT_EQ(params.initializationOptions.ToJson(), R"({"depth":null})");
  EXPECT_EQ(params.capabilities.workspace->workspaceEdit->DocumentChanges, true);
  const auto& documents = *params.capabilities.textDocument;
  EXPECT_EQ(documents.synchronization->dynamicRegistration, true);
  EXPECT_EQ(documents.completion->completionItemKind->valueSet->back(), CompletionItemKind::TypeParameter);
  EXPECT_EQ(documents.rename->PrepareSupport, true);
  EXPECT_FALSE(documents.hover);
}

TEST(Lsp, AnswersWithRecords) {
  const Hover hover{.contents = {.kind = std::string(MarkupContent::PlainTextKind), .value = "Adds money"}};
  EXPECT_EQ(JsonMapper::ToJson(ResponseMessage{.id = 3, .result = ToData(hover)}),
            R"({"jsonrpc":"2.0","result":{"contents":{"kind":"plaintext","value":"Adds money"}},"id":3})");
  EXPECT_EQ(FromData<Hover>(ToData(hover)).contents.value, "Adds money");
}

TEST(Lsp, CountsLinesFrom0AndScriptsFrom1) {
  const Position position{.line = 0, .character = 5};
  const scripting::LexLocation location = position.ToLexLocation();
  EXPECT_EQ(location, (scripting::LexLocation{1, 5, 1, 5}));
  EXPECT_EQ(Range::FromLexLocation(location), (Range{position, position}));
}

}  // namespace
}  // namespace lsp
