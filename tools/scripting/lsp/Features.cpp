/*
 * Names the JSON keys for the requests about a script and for their answers: completion, hover,
 * signature help, document symbols, diagnostics and code actions. Members that are std::optional
 * in the header are flagged Optional here, and plain members are not, so the two have to change
 * together. The exception is a diagnostic's code, which goes through DescribeUnion. Larger
 * messages build on smaller ones through their member types, as a CompletionList does on
 * CompletionItem, and nothing is stored outside the description passed in.
 */
#include "tools/scripting/lsp/Features.h"

namespace lsp {

void CompletionContext::Describe(base::Description<CompletionContext>& type) {
  type.Field<&CompletionContext::triggerKind>("triggerKind");
  type.Field<&CompletionContext::triggerCharacter>("triggerCharacter", {Optional});
}

void CompletionParams::Describe(base::Description<CompletionParams>& type) {
  // Takes textDocument and position from the base, so they sit beside context in the same JSON
  // object and not in an object of their own.
  type.Base<TextDocumentPositionParams>();
  type.Field<&CompletionParams::context>("context", {Optional});
}

void CompletionItem::Describe(base::Description<CompletionItem>& type) {
  // The one key of an item without the Optional flag, so an item can be as small as its label.
  type.Field<&CompletionItem::label>("label");
  type.Field<&CompletionItem::kind>("kind", {Optional});
  type.Field<&CompletionItem::detail>("detail", {Optional});
  type.Field<&CompletionItem::documentation>("documentation", {Optional});
  type.Field<&CompletionItem::deprecated>("deprecated", {Optional});
  type.Field<&CompletionItem::preselect>("preselect", {Optional});
  type.Field<&CompletionItem::sortText>("sortText", {Optional});
  type.Field<&CompletionItem::filterText>("filterText", {Optional});
  // In the protocol an editor inserts the label when this is missing, and textEdit takes
  // precedence over it when both are there.
  type.Field<&CompletionItem::insertText>("insertText", {Optional});
  type.Field<&CompletionItem::insertTextFormat>("insertTextFormat", {Optional});
  type.Field<&CompletionItem::textEdit>("textEdit", {Optional});
  type.Field<&CompletionItem::commitCharacters>("commitCharacters", {Optional});
}

void CompletionList::Describe(base::Description<CompletionList>& type) {
  type.Field<&CompletionList::isIncomplete>("isIncomplete");
  type.Field<&CompletionList::items>("items");
}

void Hover::Describe(base::Description<Hover>& type) {
  type.Field<&Hover::contents>("contents");
  // Optional because an answer may have contents without saying which stretch of the script they
  // belong to.
  type.Field<&Hover::range>("range", {Optional});
}

void ParameterInformation::Describe(base::Description<ParameterInformation>& type) {
  type.Field<&ParameterInformation::label>("label");
  type.Field<&ParameterInformation::documentation>("documentation", {Optional});
}

void SignatureInformation::Describe(base::Description<SignatureInformation>& type) {
  type.Field<&SignatureInformation::label>("label");
  type.Field<&SignatureInformation::documentation>("documentation", {Optional});
  type.Field<&SignatureInformation::parameters>("parameters", {Optional});
}

void SignatureHelp::Describe(base::Description<SignatureHelp>& type) {
  type.Field<&SignatureHelp::signatures>("signatures");
  // Both active entries are indexes counted from 0, the first into signatures and the second into
  // the chosen signature's parameters.
  type.Field<&SignatureHelp::activeSignature>("activeSignature", {Optional});
  type.Field<&SignatureHelp::activeParameter>("activeParameter", {Optional});
}

void DocumentSymbolParams::Describe(base::Description<DocumentSymbolParams>& type) {
  type.Field<&DocumentSymbolParams::textDocument>("textDocument");
}

void DocumentSymbol::Describe(base::Description<DocumentSymbol>& type) {
  type.Field<&DocumentSymbol::name>("name");
  type.Field<&DocumentSymbol::detail>("detail", {Optional});
  type.Field<&DocumentSymbol::kind>("kind");
  type.Field<&DocumentSymbol::deprecated>("deprecated", {Optional});
  type.Field<&DocumentSymbol::range>("range");
  type.Field<&DocumentSymbol::selectionRange>("selectionRange");
  // Refers back to DocumentSymbol itself, so this one description covers a tree of any depth; a
  // symbol without children ends its branch.
  type.Field<&DocumentSymbol::children>("children", {Optional});
}

void DiagnosticRelatedInformation::Describe(base::Description<DiagnosticRelatedInformation>& type) {
  type.Field<&DiagnosticRelatedInformation::location>("location");
  type.Field<&DiagnosticRelatedInformation::message>("message");
}

void Diagnostic::Describe(base::Description<Diagnostic>& type) {
  type.Field<&Diagnostic::range>("range");
  type.Field<&Diagnostic::severity>("severity", {Optional});
  // In the protocol a code may be a number or a string, so one key has to accept two types.
  // DescribeUnion is given the description and the key for that, in place of type.Field.
  DescribeUnion<&Diagnostic::code>(type, "code");
  type.Field<&Diagnostic::source>("source", {Optional});
  type.Field<&Diagnostic::message>("message");
  type.Field<&Diagnostic::relatedInformation>("relatedInformation", {Optional});
}

void PublishDiagnosticsParams::Describe(base::Description<PublishDiagnosticsParams>& type) {
  type.Field<&PublishDiagnosticsParams::uri>("uri");
  // Not Optional, because an empty list has a meaning: in the protocol a new list replaces the
  // earlier one for the same uri, and an empty one clears it.
  type.Field<&PublishDiagnosticsParams::diagnostics>("diagnostics");
}

void CodeActionContext::Describe(base::Description<CodeActionContext>& type) {
  type.Field<&CodeActionContext::diagnostics>("diagnostics");
  // A filter: without it the editor asks for code actions of whatever kind.
  type.Field<&CodeActionContext::only>("only", {Optional});
}

void CodeActionParams::Describe(base::Description<CodeActionParams>& type) {
  type.Field<&CodeActionParams::textDocument>("textDocument");
  type.Field<&CodeActionParams::range>("range");
  type.Field<&CodeActionParams::context>("context");
}

}  // namespace lsp
