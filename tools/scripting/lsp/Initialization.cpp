/*
 * Names the JSON keys of the exchange that opens a session. InitializeParams is what the editor
 * sends, with its process, its root and its abilities, and InitializeResult is the reply that says
 * what the server offers. Between them stand the option structs, which refine single features, and
 * ServerCapabilities, which gives the features their keys. What is announced here decides which
 * requests the editor goes on to send, so a feature and its entry have to change together. The
 * functions just record keys in the description they are given.
 */
#include "tools/scripting/lsp/Initialization.h"

namespace lsp {

void InitializeParams::Describe(base::Description<InitializeParams>& type) {
  // Neither processId nor rootUri is flagged Optional. The protocol has the editor send both but
  // allows null for either, so a null value is to be expected here and is not the same as a
  // missing key.
  type.Field<&InitializeParams::processId>("processId");
  // The older way to name the root. Where both are given, the protocol prefers rootUri.
  type.Field<&InitializeParams::rootPath>("rootPath", {Optional});
  type.Field<&InitializeParams::rootUri>("rootUri");
  type.Field<&InitializeParams::initializationOptions>("initializationOptions", {Optional});
  type.Field<&InitializeParams::capabilities>("capabilities");
  type.Field<&InitializeParams::trace>("trace", {Optional});
  type.Field<&InitializeParams::workspaceFolders>("workspaceFolders", {Optional});
}

void SaveOptions::Describe(base::Description<SaveOptions>& type) {
  // Asks the editor to send the text along with a save. This is why text is optional in
  // DidSaveTextDocumentParams: it depends on what was asked for here.
  type.Field<&SaveOptions::includeText>("includeText", {Optional});
}

void TextDocumentSyncOptions::Describe(base::Description<TextDocumentSyncOptions>& type) {
  type.Field<&TextDocumentSyncOptions::openClose>("openClose", {Optional});
  // Chooses how edits are reported. Under full synchronization a change brings the whole text and
  // no range, under incremental it brings ranges, so the code that applies
  // TextDocumentContentChangeEvent must suit the value sent.
  type.Field<&TextDocumentSyncOptions::change>("change", {Optional});
  type.Field<&TextDocumentSyncOptions::willSave>("willSave", {Optional});
  type.Field<&TextDocumentSyncOptions::willSaveWaitUntil>("willSaveWaitUntil", {Optional});
  type.Field<&TextDocumentSyncOptions::save>("save", {Optional});
}

void CompletionOptions::Describe(base::Description<CompletionOptions>& type) {
  type.Field<&CompletionOptions::resolveProvider>("resolveProvider", {Optional});
  // In the protocol these come on top of the editor's own triggers: a character listed here makes
  // it ask for completion with the trigger kind TriggerCharacter.
  type.Field<&CompletionOptions::triggerCharacters>("triggerCharacters", {Optional});
}

void SignatureHelpOptions::Describe(base::Description<SignatureHelpOptions>& type) {
  type.Field<&SignatureHelpOptions::triggerCharacters>("triggerCharacters", {Optional});
}

void CodeActionOptions::Describe(base::Description<CodeActionOptions>& type) {
  type.Field<&CodeActionOptions::codeActionKinds>("codeActionKinds", {Optional});
}

void CodeLensOptions::Describe(base::Description<CodeLensOptions>& type) {
  // Without the Optional flag, unlike the key of the same name in CompletionOptions and
  // DocumentLinkOptions.
  type.Field<&CodeLensOptions::resolveProvider>("resolveProvider");
}

void DocumentOnTypeFormattingOptions::Describe(base::Description<DocumentOnTypeFormattingOptions>& type) {
  // Split in two so that on-type formatting can't be offered without a trigger: the first
  // character has no Optional flag, and further ones may follow in the next key.
  type.Field<&DocumentOnTypeFormattingOptions::firstTriggerCharacter>("firstTriggerCharacter");
  type.Field<&DocumentOnTypeFormattingOptions::moreTriggerCharacter>("moreTriggerCharacter", {Optional});
}

void RenameOptions::Describe(base::Description<RenameOptions>& type) {
  type.Field<&RenameOptions::prepareProvider>("prepareProvider", {Optional});
}

void DocumentLinkOptions::Describe(base::Description<DocumentLinkOptions>& type) {
  type.Field<&DocumentLinkOptions::resolveProvider>("resolveProvider", {Optional});
}

void ExecuteCommandOptions::Describe(base::Description<ExecuteCommandOptions>& type) {
  // The names that the editor may send back for execution. A command missing from this list is one
  // the editor hasn't been told of.
  type.Field<&ExecuteCommandOptions::commands>("commands");
}

void WorkspaceFolderOptions::Describe(base::Description<WorkspaceFolderOptions>& type) {
  // Member and key differ in their first letter, here and in the two WorkspaceFolders and
  // ChangeNotifications entries nearby; the string is the name that the editor sees.
  type.Field<&WorkspaceFolderOptions::Supported>("supported", {Optional});
  // The protocol allows a string or a boolean under this key, hence DescribeUnion. A string serves
  // as the id by which the notification can later be unregistered.
  DescribeUnion<&WorkspaceFolderOptions::ChangeNotifications>(type, "changeNotifications");
}

void WorkspaceServerCapabilities::Describe(base::Description<WorkspaceServerCapabilities>& type) {
  type.Field<&WorkspaceServerCapabilities::WorkspaceFolders>("workspaceFolders", {Optional});
}

void ServerCapabilities::Describe(base::Description<ServerCapabilities>& type) {
  // From here on, a feature has its own key, and most are flagged Optional. Leaving one out tells
  // the editor that the server doesn't offer that feature.
  type.Field<&ServerCapabilities::textDocumentSync>("textDocumentSync", {Optional});
  type.Field<&ServerCapabilities::hoverProvider>("hoverProvider", {Optional});
  type.Field<&ServerCapabilities::completionProvider>("completionProvider", {Optional});
  type.Field<&ServerCapabilities::signatureHelpProvider>("signatureHelpProvider", {Optional});
  type.Field<&ServerCapabilities::definitionProvider>("definitionProvider", {Optional});
  type.Field<&ServerCapabilities::referencesProvider>("referencesProvider", {Optional});
  type.Field<&ServerCapabilities::documentHighlightProvider>("documentHighlightProvider", {Optional});
  type.Field<&ServerCapabilities::documentSymbolProvider>("documentSymbolProvider", {Optional});
  type.Field<&ServerCapabilities::workspaceSymbolProvider>("workspaceSymbolProvider", {Optional});
  // May be a plain boolean or a set of options in the protocol, so it is described as a union. The
  // call takes no Optional flag, unlike the type.Field lines around it.
  DescribeUnion<&ServerCapabilities::codeActionProvider>(type, "codeActionProvider");
  type.Field<&ServerCapabilities::codeLensProvider>("codeLensProvider", {Optional});
  type.Field<&ServerCapabilities::documentFormattingProvider>("documentFormattingProvider", {Optional});
  type.Field<&ServerCapabilities::documentRangeFormattingProvider>("documentRangeFormattingProvider", {Optional});
  type.Field<&ServerCapabilities::documentOnTypeFormattingProvider>("documentOnTypeFormattingProvider", {Optional});
  type.Field<&ServerCapabilities::renameProvider>("renameProvider", {Optional});
  type.Field<&ServerCapabilities::documentLinkProvider>("documentLinkProvider", {Optional});
  type.Field<&ServerCapabilities::executeCommandProvider>("executeCommandProvider", {Optional});
  type.Field<&ServerCapabilities::experimental>("experimental", {Optional});
  // Leads to WorkspaceServerCapabilities and so to the folder options, which puts supported two
  // levels down, at workspace.workspaceFolders.supported.
  type.Field<&ServerCapabilities::workspace>("workspace", {Optional});
}

void InitializeResult::Describe(base::Description<InitializeResult>& type) {
  // Wraps the abilities in an object of their own, as the protocol asks, rather than putting their
  // keys at the top of the reply.
  type.Field<&InitializeResult::capabilities>("capabilities");
}

}  // namespace lsp
