/*
 * Defines places in a document and the messages by which an editor reports opening, changing,
 * saving and closing one. Position and Range are the base of it all, and a document is known by
 * its uri, which the versioned identifier and the full item inherit. An open message brings the
 * whole text, later changes name the document by uri and version, and a close names it by uri
 * alone. Positions and ranges compare member by member and have hashes to match.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "tools/scripting/LexLocation.h"
#include "tools/scripting/lsp/Json.h"

// Places in documents, and what an editor tells of the documents that it has open.
namespace lsp {

// Lines count from 0.
struct Position {
  // 64 bits wide, whereas ToLexLocation narrows to 32.
  int64_t line = 0;
  int64_t character = 0;

  scripting::LexLocation ToLexLocation() const;
  bool operator==(const Position&) const = default;

  static void Describe(base::Description<Position>& type);
};

struct Range {
  Position start = {};
  Position end = {};

  static Range FromLexLocation(const scripting::LexLocation& location);
  // Compares both ends through Position's own operator. A field added to either struct joins the
  // comparison by itself but has to be added to the hash by hand.
  bool operator==(const Range&) const = default;

  static void Describe(base::Description<Range>& type);
};

struct TextDocumentIdentifier {
  std::string uri = {};

  static void Describe(base::Description<TextDocumentIdentifier>& type);
};

struct VersionedTextDocumentIdentifier : TextDocumentIdentifier {
  int64_t version = 0;

  static void Describe(base::Description<VersionedTextDocumentIdentifier>& type);
};

struct TextDocumentItem : TextDocumentIdentifier {
  std::string languageId = {};
  int64_t version = 0;
  std::string text = {};

  static void Describe(base::Description<TextDocumentItem>& type);
};

struct TextDocumentPositionParams {
  TextDocumentIdentifier textDocument = {};
  Position position = {};

  static void Describe(base::Description<TextDocumentPositionParams>& type);
};

struct TextEdit {
  Range range = {};
  std::string newText = {};

  static void Describe(base::Description<TextEdit>& type);
};

struct WorkspaceFolder {
  std::string Uri = {};
  std::string Name = {};

  static void Describe(base::Description<WorkspaceFolder>& type);
};

struct DidOpenTextDocumentParams {
  TextDocumentItem textDocument = {};

  static void Describe(base::Description<DidOpenTextDocumentParams>& type);
};

// Without a range the text is the whole document's.
struct TextDocumentContentChangeEvent {
  std::optional<Range> range = {};
  std::optional<int32_t> rangeLength = {};
  std::string text = {};

  static void Describe(base::Description<TextDocumentContentChangeEvent>& type);
};

struct DidChangeTextDocumentParams {
  VersionedTextDocumentIdentifier textDocument = {};
  // Order matters: in the protocol a change applies to the text that the one before it left, so
  // its range may be wrong for any earlier state.
  std::vector<TextDocumentContentChangeEvent> contentChanges = {};

  static void Describe(base::Description<DidChangeTextDocumentParams>& type);
};

struct DidSaveTextDocumentParams {
  TextDocumentIdentifier textDocument = {};
  std::optional<std::string> text = {};

  static void Describe(base::Description<DidSaveTextDocumentParams>& type);
};

struct DidCloseTextDocumentParams {
  TextDocumentIdentifier textDocument = {};

  static void Describe(base::Description<DidCloseTextDocumentParams>& type);
};

}  // namespace lsp

// Declared here, beside the type, because a specialization must be seen before the first use that
// would instantiate std::hash for it, such as an unordered container keyed by Position.
template <>
struct std::hash<lsp::Position> {
  size_t operator()(const lsp::Position& position) const;
};
template <>
struct std::hash<lsp::Range> {
  size_t operator()(const lsp::Range& range) const;
};
