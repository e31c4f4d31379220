/*
 * Holds the requests an editor makes about a script and the replies to them, together with the
 * numbered kinds that both use. Requests build on the document types, so a completion request is a
 * document and position with an optional context. Replies are values that own their strings and
 * vectors, from a single hover to a nested tree of symbols. The enums carry the protocol's own
 * numbers, which makes their order part of the format.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tools/scripting/lsp/Documents.h"
#include "tools/scripting/lsp/Unions.h"

// What an editor asks about a script, and what it is answered.
namespace lsp {

// Numbered on from 1 without gaps, so Method is 2 and TypeParameter 25. The protocol fixes these
// numbers: a name inserted or moved would shift those after it and show the wrong kind in the
// editor.
enum class CompletionItemKind : int32_t {
  Text = 1,
  Method,
  Function,
  Constructor,
  Field,
  Variable,
  Class,
  Interface,
  Module,
  Property,
  Unit,
  Value,
  Enum,
  Keyword,
  Snippet,
  Color,
  File,
  Reference,
  Folder,
  EnumMember,
  Constant,
  Struct,
  Event,
  Operator,
  TypeParameter,
};

// Shares many names with CompletionItemKind but not their numbers: Class is 5 here and 7 there,
// Function 12 here and 3 there. Convert between the two by name, never by a cast.
enum class SymbolKind : int32_t {
  File = 1,
  Module,
  Namespace,
  Package,
  Class,
  Method,
  Property,
  Field,
  Constructor,
  Enum,
  Interface,
  Function,
  Variable,
  Constant,
  String,
  Number,
  Boolean,
  Array,
  Object,
  Key,
  Null,
  EnumMember,
  Struct,
  Event,
  Operator,
  TypeParameter,
};

// The lower the number, the graver the diagnostic, so a test for "at least a warning" is a
// less-than-or-equal one.
enum class DiagnosticSeverity : int32_t { Error = 1, Warning, Information, Hint };

// Snippet text has placeholders that the editor expands. Send it just to an editor that announced
// snippetSupport; others may insert the markers as they stand.
enum class InsertTextFormat : int32_t { PlainText = 1, Snippet };

enum class CompletionTriggerKind : int32_t { Invoked = 1, TriggerCharacter, TriggerForIncompleteCompletions };

struct CompletionContext {
  // Starts as 0, which is none of the named kinds, so a context built by hand has to set it.
  CompletionTriggerKind triggerKind = {};
  // Has a use when triggerKind is TriggerCharacter; the other two kinds come without a character.
  std::optional<std::string> triggerCharacter = {};

  static void Describe(base::Description<CompletionContext>& type);
};

struct CompletionParams : TextDocumentPositionParams {
  std::optional<CompletionContext> context = {};

  static void Describe(base::Description<CompletionParams>& type);
};

struct CompletionItem {
  std::string label = {};
  std::optional<CompletionItemKind> kind = {};
  std::optional<std::string> detail = {};
  std::optional<MarkupContent> documentation = {};
  std::optional<bool> deprecated = {};
  std::optional<bool> preselect = {};
  std::optional<std::string> sortText = {};
  std::optional<std::string> filterText = {};
  std::optional<std::string> insertText = {};
  std::optional<InsertTextFormat> insertTextFormat = {};
  std::optional<TextEdit> textEdit = {};
  std::optional<std::vector<std::string>> commitCharacters = {};

  static void Describe(base::Description<CompletionItem>& type);
};

struct CompletionList {
  // When true, the editor should ask again as typing goes on; when false, it may filter the items
  // it has.
  bool isIncomplete = false;
  std::vector<CompletionItem> items = {};

  static void Describe(base::Description<CompletionList>& type);
};

struct Hover {
  MarkupContent contents = {};
  std::optional<Range> range = {};

  static void Describe(base::Description<Hover>& type);
};

struct ParameterInformation {
  std::string label = {};
  std::optional<MarkupContent> documentation = {};

  static void Describe(base::Description<ParameterInformation>& type);
};

struct SignatureInformation {
  std::string label = {};
  std::optional<MarkupContent> documentation = {};
  std::optional<std::vector<ParameterInformation>> parameters = {};

  static void Describe(base::Description<SignatureInformation>& type);
};

struct SignatureHelp {
  std::vector<SignatureInformation> signatures = {};
  std::optional<int32_t> activeSignature = {};
  std::optional<int32_t> activeParameter = {};

  static void Describe(base::Description<SignatureHelp>& type);
};

struct DocumentSymbolParams {
  TextDocumentIdentifier textDocument = {};

  static void Describe(base::Description<DocumentSymbolParams>& type);
};

struct DocumentSymbol {
  std::string name = {};
  std::optional<std::string> detail = {};
  // Starts as 0, which names no kind, so fill it in before the symbol is sent.
  SymbolKind kind = {};
  std::optional<bool> deprecated = {};
  Range range = {};
  // The part to select, such as the name, where range spans the whole symbol. The protocol
  // requires it to lie within range.
  Range selectionRange = {};
  // Works inside its own unfinished struct because std::vector may be declared with an incomplete
  // element type. A std::optional<DocumentSymbol> would not compile here, since it needs the size.
  std::optional<std::vector<DocumentSymbol>> children = {};

  static void Describe(base::Description<DocumentSymbol>& type);
};

struct DiagnosticRelatedInformation {
  std::string location = {};
  std::string message = {};

  static void Describe(base::Description<DiagnosticRelatedInformation>& type);
};

struct Diagnostic {
  Range range = {};
  std::optional<DiagnosticSeverity> severity = {};
  std::optional<DiagnosticCode> code = {};
  std::optional<std::string> source = {};
  std::string message = {};
  std::optional<std::vector<DiagnosticRelatedInformation>> relatedInformation = {};

  static void Describe(base::Description<Diagnostic>& type);
};

struct PublishDiagnosticsParams {
  std::string uri = {};
  std::vector<Diagnostic> diagnostics = {};

  static void Describe(base::Description<PublishDiagnosticsParams>& type);
};

struct CodeActionContext {
  // Reuses the type that is sent out in PublishDiagnosticsParams, so a problem reported earlier
  // can come back with the request for its remedy.
  std::vector<Diagnostic> diagnostics = {};
  std::optional<std::vector<std::string>> only = {};

  static void Describe(base::Description<CodeActionContext>& type);
};

struct CodeActionParams {
  TextDocumentIdentifier textDocument = {};
  Range range = {};
  CodeActionContext context = {};

  static void Describe(base::Description<CodeActionParams>& type);
};

}  // namespace lsp
