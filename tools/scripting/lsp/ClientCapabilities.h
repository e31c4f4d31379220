/*
 * Models the tree of abilities that an editor announces when a session starts, as plain structs
 * whose members all have defaults. ClientCapabilities is the root, and beneath it an optional
 * member is a branch or leaf that the editor may leave out, so a reader has to test for it on the
 * way down. Reaching snippetSupport takes four such tests: textDocument, completion,
 * completionItem and the flag itself. Leaves are declared before the structs that hold them, since
 * std::optional and a base class both need a complete type. The static Describe functions must be
 * kept in step with the members.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "tools/scripting/lsp/Features.h"

// What an editor can do.
namespace lsp {

// The aliases after this struct are all this one type under other names. They tell a reader which
// feature is meant, but the compiler can't keep them apart: an overload or template specialization
// for one would be the same as for another. A feature that gains a field of its own needs a struct
// derived from this one, as SynchronizationCapability is.
struct DynamicCapability {
  // Has three states: not mentioned, false and true. Testing the optional itself asks whether the
  // editor mentioned it, so a present false passes such a test; use value_or(false) to get the
  // answer.
  std::optional<bool> dynamicRegistration = {};

  static void Describe(base::Description<DynamicCapability>& type);
};

using DidChangeConfigurationCapability = DynamicCapability;
using DidChangeWatchedFilesCapability = DynamicCapability;
using ExecuteCommandCapability = DynamicCapability;
using ReferencesCapability = DynamicCapability;
using DocumentHighlightCapability = DynamicCapability;
using DocumentFormattingCapability = DynamicCapability;
using DocumentRangeFormattingCapability = DynamicCapability;
using DocumentOnTypeFormattingCapability = DynamicCapability;
using DefinitionCapability = DynamicCapability;
using CodeLensCapability = DynamicCapability;
using DocumentLinkCapability = DynamicCapability;
using TypeDefinitionCapability = DynamicCapability;
using ImplementationCapability = DynamicCapability;
using ColorProviderCapability = DynamicCapability;

struct SynchronizationCapability : DynamicCapability {
  std::optional<bool> willSave = {};
  std::optional<bool> willSaveWaitUntil = {};
  std::optional<bool> didSave = {};

  // Hides the base's Describe, which would otherwise be found under this struct's name and takes a
  // description of DynamicCapability. Each derived struct here declares its own for that reason.
  static void Describe(base::Description<SynchronizationCapability>& type);
};

struct CompletionItemCapability {
  std::optional<bool> snippetSupport = {};
  std::optional<bool> commitCharactersSupport = {};
  // Holds strings rather than an enum, so a format name unknown to this program can still be
  // stored. Compare the entries with known names instead of assuming that one of them fits.
  std::optional<std::vector<std::string>> documentationFormat = {};
  std::optional<bool> deprecatedSupport = {};
  std::optional<bool> preselectSupport = {};

  static void Describe(base::Description<CompletionItemCapability>& type);
};

struct CompletionItemKindCapability {
  // An empty optional means that the editor gave no list, while a present but empty vector means
  // that it listed no kinds. Keep the two cases apart when choosing which kinds to send.
  std::optional<std::vector<CompletionItemKind>> valueSet = {};

  static void Describe(base::Description<CompletionItemKindCapability>& type);
};

struct CompletionCapability : DynamicCapability {
  std::optional<CompletionItemCapability> completionItem = {};
  std::optional<CompletionItemKindCapability> completionItemKind = {};
  // A plain bool, so silence and a spoken false can't be told apart once stored; both read as
  // false.
  bool contextSupport = false;

  static void Describe(base::Description<CompletionCapability>& type);
};

struct HoverCapability : DynamicCapability {
  std::optional<std::vector<std::string>> contentFormat = {};

  static void Describe(base::Description<HoverCapability>& type);
};

struct SignatureInformationCapability {
  std::optional<std::vector<std::string>> contentFormat = {};

  static void Describe(base::Description<SignatureInformationCapability>& type);
};

struct SignatureHelpCapability : DynamicCapability {
  std::optional<SignatureInformationCapability> signatureInformation = {};

  static void Describe(base::Description<SignatureHelpCapability>& type);
};

struct SymbolKindCapability {
  std::optional<std::vector<SymbolKind>> valueSet = {};

  static void Describe(base::Description<SymbolKindCapability>& type);
};

struct DocumentSymbolCapability : DynamicCapability {
  // The same type as WorkspaceSymbolCapability::symbolKind but a separate value. An editor may
  // list different kinds for the two requests, so look up the one that belongs to the request
  // being answered.
  std::optional<SymbolKindCapability> symbolKind = {};
  std::optional<bool> hierarchicalDocumentSymbolSupport = {};

  static void Describe(base::Description<DocumentSymbolCapability>& type);
};

struct WorkspaceSymbolCapability : DynamicCapability {
  std::optional<SymbolKindCapability> symbolKind = {};

  static void Describe(base::Description<WorkspaceSymbolCapability>& type);
};

struct CodeActionKindCapability {
  // Not optional, so an empty list doesn't show whether the editor spoke of code action kinds at
  // all. That is answered higher up, by whether CodeActionCapability::codeActionLiteralSupport has
  // a value.
  std::vector<std::string> valueSet = {};

  static void Describe(base::Description<CodeActionKindCapability>& type);
};

struct CodeActionLiteralSupportCapability {
  // Held by value: once the enclosing optional has a value, this member and its list can be read
  // without further tests. The extra level mirrors the nesting of the JSON.
  CodeActionKindCapability codeActionKind = {};

  static void Describe(base::Description<CodeActionLiteralSupportCapability>& type);
};

struct CodeActionCapability : DynamicCapability {
  std::optional<CodeActionLiteralSupportCapability> codeActionLiteralSupport = {};

  static void Describe(base::Description<CodeActionCapability>& type);
};

struct RenameCapability : DynamicCapability {
  std::optional<bool> PrepareSupport = {};

  static void Describe(base::Description<RenameCapability>& type);
};

struct FoldingRangeCapability : DynamicCapability {
  // Signed, and nothing in the type bounds it, so code that uses it as a count has to decide what
  // zero or less means.
  std::optional<int32_t> rangeLimit = {};
  std::optional<bool> lineFoldingOnly = {};

  static void Describe(base::Description<FoldingRangeCapability>& type);
};

struct PublishDiagnosticsCapability {
  std::optional<bool> relatedInformation = {};

  static void Describe(base::Description<PublishDiagnosticsCapability>& type);
};

struct WorkspaceEditCapability {
  std::optional<bool> DocumentChanges = {};
  std::optional<std::vector<std::string>> resourceOperations = {};
  // A single string, whereas resourceOperations above is a list: the editor names one strategy for
  // a failed edit but may support several operations.
  std::optional<std::string> failureHandling = {};

  static void Describe(base::Description<WorkspaceEditCapability>& type);
};

struct WorkspaceClientCapabilities {
  std::optional<bool> applyEdit = {};
  std::optional<WorkspaceEditCapability> workspaceEdit = {};
  // The same type as didChangeWatchedFiles and executeCommand, so a value assigned to the wrong
  // one of the three still compiles.
  std::optional<DidChangeConfigurationCapability> didChangeConfiguration = {};
  std::optional<DidChangeWatchedFilesCapability> didChangeWatchedFiles = {};
  std::optional<WorkspaceSymbolCapability> symbol = {};
  std::optional<ExecuteCommandCapability> executeCommand = {};
  std::optional<bool> workspaceFolders = {};
  std::optional<bool> configuration = {};

  static void Describe(base::Description<WorkspaceClientCapabilities>& type);
};

struct TextDocumentClientCapabilities {
  std::optional<SynchronizationCapability> synchronization = {};
  std::optional<CompletionCapability> completion = {};
  std::optional<HoverCapability> hover = {};
  std::optional<SignatureHelpCapability> signatureHelp = {};
  std::optional<ReferencesCapability> references = {};
  std::optional<DocumentHighlightCapability> documentHighlight = {};
  std::optional<DocumentSymbolCapability> documentSymbol = {};
  std::optional<DocumentFormattingCapability> formatting = {};
  std::optional<DocumentRangeFormattingCapability> rangeFormatting = {};
  std::optional<DocumentOnTypeFormattingCapability> onTypeFormatting = {};
  std::optional<DefinitionCapability> definition = {};
  std::optional<CodeActionCapability> codeAction = {};
  std::optional<CodeLensCapability> codeLens = {};
  std::optional<DocumentLinkCapability> documentLink = {};
  std::optional<RenameCapability> rename = {};
  std::optional<TypeDefinitionCapability> typeDefinition = {};
  std::optional<ImplementationCapability> implementation = {};
  std::optional<ColorProviderCapability> colorProvider = {};
  std::optional<PublishDiagnosticsCapability> publishDiagnostics = {};
  std::optional<FoldingRangeCapability> foldingRangeProvider = {};

  static void Describe(base::Description<TextDocumentClientCapabilities>& type);
};

struct ClientCapabilities {
  std::optional<WorkspaceClientCapabilities> workspace = {};
  std::optional<TextDocumentClientCapabilities> textDocument = {};
  // Not wrapped in std::optional, so whether the editor sent anything has to be asked of the
  // JsonData value itself.
  core::JsonData experimental = {};

  static void Describe(base::Description<ClientCapabilities>& type);
};

}  // namespace lsp
