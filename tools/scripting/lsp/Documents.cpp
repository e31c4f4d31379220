/*
 * Converts between the protocol's places and those of the script lexer, names the JSON keys of the
 * document messages, and hashes places for use as keys. The two conversions are where line
 * numbering changes: the protocol counts lines from 0 and the lexer's side is one higher, while
 * columns pass through unchanged. The Describe functions record keys in the description they are
 * given and keep nothing themselves.
 */
#include "tools/scripting/lsp/Documents.h"

namespace lsp {

scripting::LexLocation Position::ToLexLocation() const {
  const auto scriptLine = int32_t(line + 1);
  const auto column = int32_t(character);
  return {.startLine = scriptLine, .startColumn = column, .endLine = scriptLine, .endColumn = column};
}

Range Range::FromLexLocation(const scripting::LexLocation& location) {
  return {.start = {.line = int64_t(location.startLine) - 1, .character = location.startColumn},
          .end = {.line = int64_t(location.endLine) - 1, .character = location.endColumn}};
}

void Position::Describe(base::Description<Position>& type) {
  type.Field<&Position::line>("line");
  type.Field<&Position::character>("character");
}

void Range::Describe(base::Description<Range>& type) {
  type.Field<&Range::start>("start");
  type.Field<&Range::end>("end");
}

void TextDocumentIdentifier::Describe(base::Description<TextDocumentIdentifier>& type) {
  type.Field<&TextDocumentIdentifier::uri>("uri");
}

void VersionedTextDocumentIdentifier::Describe(base::Description<VersionedTextDocumentIdentifier>& type) {
  type.Base<TextDocumentIdentifier>();
  type.Field<&VersionedTextDocumentIdentifier::version>("version");
}

void TextDocumentItem::Describe(base::Description<TextDocumentItem>& type) {
  type.Base<TextDocumentIdentifier>();
  type.Field<&TextDocumentItem::languageId>("languageId");
  type.Field<&TextDocumentItem::version>("version");
  type.Field<&TextDocumentItem::text>("text");
}

void TextDocumentPositionParams::Describe(base::Description<TextDocumentPositionParams>& type) {
  type.Field<&TextDocumentPositionParams::textDocument>("textDocument");
  type.Field<&TextDocumentPositionParams::position>("position");
}

void TextEdit::Describe(base::Description<TextEdit>& type) {
  type.Field<&TextEdit::range>("range");
  type.Field<&TextEdit::newText>("newText");
}

void WorkspaceFolder::Describe(base::Description<WorkspaceFolder>& type) {
  type.Field<&WorkspaceFolder::Uri>("uri");
  type.Field<&WorkspaceFolder::Name>("name");
}

void DidOpenTextDocumentParams::Describe(base::Description<DidOpenTextDocumentParams>& type) {
  type.Field<&DidOpenTextDocumentParams::textDocument>("textDocument");
}

void TextDocumentContentChangeEvent::Describe(base::Description<TextDocumentContentChangeEvent>& type) {
  // With range and rangeLength flagged Optional, text is the one key that both forms of a change
  // share.
  type.Field<&TextDocumentContentChangeEvent::range>("range", {Optional});
  type.Field<&TextDocumentContentChangeEvent::rangeLength>("rangeLength", {Optional});
  type.Field<&TextDocumentContentChangeEvent::text>("text");
}

void DidChangeTextDocumentParams::Describe(base::Description<DidChangeTextDocumentParams>& type) {
  type.Field<&DidChangeTextDocumentParams::textDocument>("textDocument");
  type.Field<&DidChangeTextDocumentParams::contentChanges>("contentChanges");
}

void DidSaveTextDocumentParams::Describe(base::Description<DidSaveTextDocumentParams>& type) {
  type.Field<&DidSaveTextDocumentParams::textDocument>("textDocument");
  type.Field<&DidSaveTextDocumentParams::text>("text", {Optional});
}

void DidCloseTextDocumentParams::Describe(base::Description<DidCloseTextDocumentParams>& type) {
  type.Field<&DidCloseTextDocumentParams::textDocument>("textDocument");
}

}  // namespace lsp

size_t std::hash<lsp::Position>::operator()(const lsp::Position& position) const {
  // Mixes the upper half into the lower, so numbers that differ just above bit 31 still differ
  // here. Values from 0 to 4294967295 fold to themselves, and 4294967296 folds to 1.
  const auto fold = [](int64_t number) { return uint32_t(number) ^ uint32_t(uint64_t(number) >> 32); };
  return fold(position.line) * uint32_t(-1521134295) + fold(position.character) - 659839873u;
}

size_t std::hash<lsp::Range>::operator()(const lsp::Range& range) const {
  const std::hash<lsp::Position> hash;
  // A position's hash already fits in 32 bits, so these casts lose nothing.
  return uint32_t(hash(range.start)) * uint32_t(-1521134295) + uint32_t(hash(range.end)) - 24436431u;
}
