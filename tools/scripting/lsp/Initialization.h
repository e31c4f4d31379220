#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "tools/scripting/lsp/ClientCapabilities.h"

// How an editor and a server begin: what each can do.
namespace lsp {

struct InitializeParams {
  static constexpr std::string_view TraceOff = "off";
  static constexpr std::string_view TraceMessages = "messages";
  static constexpr std::string_view TraceVerbose = "verbose";

  std::optional<int64_t> processId = {};
  std::optional<std::string> rootPath = {};
  std::optional<std::string> rootUri = {};
  core::JsonData initializationOptions = {};
  ClientCapabilities capabilities = {};
  std::optional<std::string> trace = {};
  std::optional<std::vector<WorkspaceFolder>> workspaceFolders = {};

  static void Describe(base::Description<InitializeParams>& type);
};

enum class TextDocumentSyncKind : int32_t { None, Full, Incremental };

struct SaveOptions {
  std::optional<bool> includeText = {};

  static void Describe(base::Description<SaveOptions>& type);
};

struct TextDocumentSyncOptions {
  std::optional<bool> openClose = {};
  std::optional<TextDocumentSyncKind> change = {};
  std::optional<bool> willSave = {};
  std::optional<bool> willSaveWaitUntil = {};
  std::optional<SaveOptions> save = {};

  static void Describe(base::Description<TextDocumentSyncOptions>& type);
};

// How documents are kept alike: in short, or with all options.
class TextDocumentSync {
 public:
  TextDocumentSync(TextDocumentSyncKind kind = {}) : held(kind) {}
  TextDocumentSync(TextDocumentSyncOptions options) : held(std::move(options)) {}

  bool HasKind() const { return !Options(); }
  bool HasOptions() const { return Options() != nullptr; }
  TextDocumentSyncKind Kind() const { return HasKind() ? std::get<0>(held) : TextDocumentSyncKind::None; }
  const TextDocumentSyncOptions* Options() const { return std::get_if<1>(&held); }

 private:
  std::variant<TextDocumentSyncKind, TextDocumentSyncOptions> held;
};

struct CompletionOptions {
  std::optional<bool> resolveProvider = {};
  std::optional<std::vector<std::string>> triggerCharacters = {};

  static void Describe(base::Description<CompletionOptions>& type);
};

struct SignatureHelpOptions {
  std::optional<std::vector<std::string>> triggerCharacters = {};

  static void Describe(base::Description<SignatureHelpOptions>& type);
};

struct CodeActionOptions {
  static constexpr std::string_view QuickFix = "quickfix";
  static constexpr std::string_view Refactor = "refactor";
  static constexpr std::string_view RefactorExtract = "refactor.extract";
  static constexpr std::string_view RefactorInline = "refactor.inline";
  static constexpr std::string_view RefactorRewrite = "refactor.rewrite";
  static constexpr std::string_view Source = "source";
  static constexpr std::string_view SourceOrganizeImports = "source.organizeImports";

  std::optional<std::vector<std::string>> codeActionKinds = {};

  static void Describe(base::Description<CodeActionOptions>& type);
};

struct CodeLensOptions {
  bool resolveProvider = false;

  static void Describe(base::Description<CodeLensOptions>& type);
};

struct DocumentOnTypeFormattingOptions {
  std::string firstTriggerCharacter = {};
  std::optional<std::vector<std::string>> moreTriggerCharacter = {};

  static void Describe(base::Description<DocumentOnTypeFormattingOptions>& type);
};

struct RenameOptions {
  std::optional<bool> prepareProvider = {};

  static void Describe(base::Description<RenameOptions>& type);
};

struct DocumentLinkOptions {
  std::optional<bool> resolveProvider = {};

  static void Describe(base::Description<DocumentLinkOptions>& type);
};

struct ExecuteCommandOptions {
  std::vector<std::string> commands = {};

  static void Describe(base::Description<ExecuteCommandOptions>& type);
};

struct WorkspaceFolderOptions {
  std::optional<bool> Supported = {};
  BooleanString ChangeNotifications = {};

  static void Describe(base::Description<WorkspaceFolderOptions>& type);
};

struct WorkspaceServerCapabilities {
  std::optional<WorkspaceFolderOptions> WorkspaceFolders = {};

  static void Describe(base::Description<WorkspaceServerCapabilities>& type);
};

struct ServerCapabilities {
  std::optional<TextDocumentSyncOptions> textDocumentSync = {};
  std::optional<bool> hoverProvider = {};
  std::optional<CompletionOptions> completionProvider = {};
  std::optional<SignatureHelpOptions> signatureHelpProvider = {};
  std::optional<bool> definitionProvider = {};
  std::optional<bool> referencesProvider = {};
  std::optional<bool> documentHighlightProvider = {};
  std::optional<bool> documentSymbolProvider = {};
  std::optional<bool> workspaceSymbolProvider = {};
  BooleanOr<CodeActionOptions> codeActionProvider = {};
  std::optional<CodeLensOptions> codeLensProvider = {};
  std::optional<bool> documentFormattingProvider = {};
  std::optional<bool> documentRangeFormattingProvider = {};
  std::optional<DocumentOnTypeFormattingOptions> documentOnTypeFormattingProvider = {};
  std::optional<RenameOptions> renameProvider = {};
  std::optional<DocumentLinkOptions> documentLinkProvider = {};
  std::optional<ExecuteCommandOptions> executeCommandProvider = {};
  core::JsonData experimental = {};
  std::optional<WorkspaceServerCapabilities> workspace = {};

  static void Describe(base::Description<ServerCapabilities>& type);
};

struct InitializeResult {
  ServerCapabilities capabilities = {};

  static void Describe(base::Description<InitializeResult>& type);
};

}  // namespace lsp
