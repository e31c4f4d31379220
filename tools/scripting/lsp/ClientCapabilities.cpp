/*
 * Ties the structs that hold an editor's announced abilities to their keys in the Language Server
 * Protocol's JSON. Each Describe function hands pointers to members, with the key for each, to the
 * description it is given, so one listing fixes both the member and its name in the JSON. The
 * nesting follows from the member types: ClientCapabilities names workspace and textDocument,
 * whose own Describe functions name the next level, and so on down to flags and lists. Nothing
 * here reads JSON or keeps state. A member added to a struct needs its line here too, or it has no
 * key.
 */
#include "tools/scripting/lsp/ClientCapabilities.h"

namespace lsp {

// Serves a whole family. Aliases in the header such as ReferencesCapability and CodeLensCapability
// are this very type, so a key added here turns up for all of them, as well as in the structs that
// name this one as their base.
void DynamicCapability::Describe(base::Description<DynamicCapability>& type) {
  type.Field<&DynamicCapability::dynamicRegistration>("dynamicRegistration", {Optional});
}

void SynchronizationCapability::Describe(base::Description<SynchronizationCapability>& type) {
  // Brings in the base by its type, because DynamicCapability::Describe takes a description of a
  // different type and can't be called with this one. The lines below list the struct's own
  // members, so without this call nothing here would mention dynamicRegistration.
  type.Base<DynamicCapability>();
  type.Field<&SynchronizationCapability::willSave>("willSave", {Optional});
  type.Field<&SynchronizationCapability::willSaveWaitUntil>("willSaveWaitUntil", {Optional});
  type.Field<&SynchronizationCapability::didSave>("didSave", {Optional});
}

void CompletionItemCapability::Describe(base::Description<CompletionItemCapability>& type) {
  type.Field<&CompletionItemCapability::snippetSupport>("snippetSupport", {Optional});
  type.Field<&CompletionItemCapability::commitCharactersSupport>("commitCharactersSupport", {Optional});
  // A list of strings among flags. Its order carries meaning: the protocol reads it as the
  // editor's order of preference, so it must not be sorted.
  type.Field<&CompletionItemCapability::documentationFormat>("documentationFormat", {Optional});
  type.Field<&CompletionItemCapability::deprecatedSupport>("deprecatedSupport", {Optional});
  type.Field<&CompletionItemCapability::preselectSupport>("preselectSupport", {Optional});
}

void CompletionItemKindCapability::Describe(base::Description<CompletionItemKindCapability>& type) {
  // The entries are CompletionItemKind values, in which 3 is Function. SymbolKindCapability uses
  // the same key with another enum, in which 3 is Namespace, so the two lists can't be exchanged.
  type.Field<&CompletionItemKindCapability::valueSet>("valueSet", {Optional});
}

void CompletionCapability::Describe(base::Description<CompletionCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&CompletionCapability::completionItem>("completionItem", {Optional});
  type.Field<&CompletionCapability::completionItemKind>("completionItemKind", {Optional});
  // Carries no Optional flag, in step with its plain bool member. The two entries above are
  // std::optional members and do carry it.
  type.Field<&CompletionCapability::contextSupport>("contextSupport");
}

void HoverCapability::Describe(base::Description<HoverCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&HoverCapability::contentFormat>("contentFormat", {Optional});
}

// Makes no Base call because the struct stands alone: dynamic registration is announced one level
// up, by SignatureHelpCapability.
void SignatureInformationCapability::Describe(base::Description<SignatureInformationCapability>& type) {
  type.Field<&SignatureInformationCapability::contentFormat>("contentFormat", {Optional});
}

void SignatureHelpCapability::Describe(base::Description<SignatureHelpCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&SignatureHelpCapability::signatureInformation>("signatureInformation", {Optional});
}

void SymbolKindCapability::Describe(base::Description<SymbolKindCapability>& type) {
  // Used under both textDocument.documentSymbol and workspace.symbol, so a change to this key
  // moves the list in two places of the JSON.
  type.Field<&SymbolKindCapability::valueSet>("valueSet", {Optional});
}

void DocumentSymbolCapability::Describe(base::Description<DocumentSymbolCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&DocumentSymbolCapability::symbolKind>("symbolKind", {Optional});
  type.Field<&DocumentSymbolCapability::hierarchicalDocumentSymbolSupport>("hierarchicalDocumentSymbolSupport",
                                                                           {Optional});
}

void WorkspaceSymbolCapability::Describe(base::Description<WorkspaceSymbolCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&WorkspaceSymbolCapability::symbolKind>("symbolKind", {Optional});
}

void CodeActionKindCapability::Describe(base::Description<CodeActionKindCapability>& type) {
  // Neither this list nor codeActionKind below has the Optional flag. The choice lies one level
  // higher, on codeActionLiteralSupport in CodeActionCapability: that branch is either left out as
  // a whole or described right down to the list.
  type.Field<&CodeActionKindCapability::valueSet>("valueSet");
}

void CodeActionLiteralSupportCapability::Describe(base::Description<CodeActionLiteralSupportCapability>& type) {
  type.Field<&CodeActionLiteralSupportCapability::codeActionKind>("codeActionKind");
}

void CodeActionCapability::Describe(base::Description<CodeActionCapability>& type) {
  type.Base<DynamicCapability>();
  type.Field<&CodeActionCapability::codeActionLiteralSupport>("codeActionLiteralSupport", {Optional});
}

void RenameCapability::Describe(base::Description<RenameCapability>& type) {
  type.Base<DynamicCapability>();
  // The member starts with a capital and the key doesn't. The string is the name in the JSON, so
  // renaming the member leaves the protocol alone, while changing the string does not.
  // WorkspaceEditCapability::DocumentChanges is split in the same way.
  type.Field<&RenameCapability::PrepareSupport>("prepareSupport", {Optional});
}

void FoldingRangeCapability::Describe(base::Description<FoldingRangeCapability>& type) {
  type.Base<DynamicCapability>();
  // A number where its neighbour is a flag, so a limit of 0 and no limit given are two different
  // answers.
  type.Field<&FoldingRangeCapability::rangeLimit>("rangeLimit", {Optional});
  type.Field<&FoldingRangeCapability::lineFoldingOnly>("lineFoldingOnly", {Optional});
}

void PublishDiagnosticsCapability::Describe(base::Description<PublishDiagnosticsCapability>& type) {
  type.Field<&PublishDiagnosticsCapability::relatedInformation>("relatedInformation", {Optional});
}

void WorkspaceEditCapability::Describe(base::Description<WorkspaceEditCapability>& type) {
  type.Field<&WorkspaceEditCapability::DocumentChanges>("documentChanges", {Optional});
  type.Field<&WorkspaceEditCapability::resourceOperations>("resourceOperations", {Optional});
  type.Field<&WorkspaceEditCapability::failureHandling>("failureHandling", {Optional});
}

void WorkspaceClientCapabilities::Describe(base::Description<WorkspaceClientCapabilities>& type) {
  type.Field<&WorkspaceClientCapabilities::applyEdit>("applyEdit", {Optional});
  type.Field<&WorkspaceClientCapabilities::workspaceEdit>("workspaceEdit", {Optional});
  // This entry, the next one and executeCommand are bare DynamicCapability values and so come down
  // to dynamicRegistration alone. The symbol entry between them has a type of its own, with
  // symbolKind besides.
  type.Field<&WorkspaceClientCapabilities::didChangeConfiguration>("didChangeConfiguration", {Optional});
  type.Field<&WorkspaceClientCapabilities::didChangeWatchedFiles>("didChangeWatchedFiles", {Optional});
  type.Field<&WorkspaceClientCapabilities::symbol>("symbol", {Optional});
  type.Field<&WorkspaceClientCapabilities::executeCommand>("executeCommand", {Optional});
  type.Field<&WorkspaceClientCapabilities::workspaceFolders>("workspaceFolders", {Optional});
  type.Field<&WorkspaceClientCapabilities::configuration>("configuration", {Optional});
}

void TextDocumentClientCapabilities::Describe(base::Description<TextDocumentClientCapabilities>& type) {
  type.Field<&TextDocumentClientCapabilities::synchronization>("synchronization", {Optional});
  type.Field<&TextDocumentClientCapabilities::completion>("completion", {Optional});
  type.Field<&TextDocumentClientCapabilities::hover>("hover", {Optional});
  type.Field<&TextDocumentClientCapabilities::signatureHelp>("signatureHelp", {Optional});
  type.Field<&TextDocumentClientCapabilities::references>("references", {Optional});
  type.Field<&TextDocumentClientCapabilities::documentHighlight>("documentHighlight", {Optional});
  type.Field<&TextDocumentClientCapabilities::documentSymbol>("documentSymbol", {Optional});
  type.Field<&TextDocumentClientCapabilities::formatting>("formatting", {Optional});
  type.Field<&TextDocumentClientCapabilities::rangeFormatting>("rangeFormatting", {Optional});
  type.Field<&TextDocumentClientCapabilities::onTypeFormatting>("onTypeFormatting", {Optional});
  type.Field<&TextDocumentClientCapabilities::definition>("definition", {Optional});
  type.Field<&TextDocumentClientCapabilities::codeAction>("codeAction", {Optional});
  type.Field<&TextDocumentClientCapabilities::codeLens>("codeLens", {Optional});
  type.Field<&TextDocumentClientCapabilities::documentLink>("documentLink", {Optional});
  type.Field<&TextDocumentClientCapabilities::rename>("rename", {Optional});
  type.Field<&TextDocumentClientCapabilities::typeDefinition>("typeDefinition", {Optional});
  type.Field<&TextDocumentClientCapabilities::implementation>("implementation", {Optional});
  type.Field<&TextDocumentClientCapabilities::colorProvider>("colorProvider", {Optional});
  // The one entry of this function whose type doesn't derive from DynamicCapability, so there is
  // no dynamicRegistration key under it.
  type.Field<&TextDocumentClientCapabilities::publishDiagnostics>("publishDiagnostics", {Optional});
  type.Field<&TextDocumentClientCapabilities::foldingRangeProvider>("foldingRangeProvider", {Optional});
}

void ClientCapabilities::Describe(base::Description<ClientCapabilities>& type) {
  type.Field<&ClientCapabilities::workspace>("workspace", {Optional});
  type.Field<&ClientCapabilities::textDocument>("textDocument", {Optional});
  // Flagged Optional although the member is a core::JsonData and not a std::optional. It is kept
  // as JSON because the protocol gives this value no fixed shape, so there is no struct to
  // describe.
  type.Field<&ClientCapabilities::experimental>("experimental", {Optional});
}

}  // namespace lsp
