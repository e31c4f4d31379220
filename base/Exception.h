#pragma once

#include <exception>
#include <memory>
#include <optional>
#include <string>

namespace base {

// The base of all errors that the game throws.
//
//   throw Exception("No league for division 3");
//   catch (...) { task.Fail(Exception::Current()); }
//
// Copies are one error: whoever sets the message changes it for all who hold it, on any thread, and the stack is that
// of the first throw. Cutting a derived error down to an Exception loses nothing that it reports.
class Exception : public std::exception {
 public:
  explicit Exception(std::string message, std::optional<Exception> inner = std::nullopt);

  // The error being handled in a catch block, whatever its type; foreign errors are wrapped.
  static Exception Current();

  const std::string& TypeName() const;
  const std::string& Message() const;
  void SetMessage(std::string message);
  const Exception* Inner() const;

  // One line for each call, the innermost first. Resolving names is slow: for reports only.
  std::string StackTrace() const;
  void SetStackTrace(std::string trace);

  // "TypeName: message", then the same of the inner errors.
  std::string Text() const;

  const char* what() const noexcept override;

  // Whether both are the same error, not whether they read alike.
  friend bool operator==(const Exception& a, const Exception& b) { return a.state == b.state; }

 protected:
  Exception(std::string typeName, std::string message, std::optional<Exception> inner);

 private:
  struct State;
  std::shared_ptr<State> state;
};

class ArgumentException : public Exception {
 public:
  explicit ArgumentException(std::string message, std::optional<Exception> inner = std::nullopt)
      : Exception("ArgumentException", std::move(message), std::move(inner)) {}

 protected:
  using Exception::Exception;
};

class ArgumentNullException : public ArgumentException {
 public:
  explicit ArgumentNullException(const std::string& parameter)
      : ArgumentException("ArgumentNullException", "Value cannot be null. Parameter name: " + parameter, {}) {}
};

class ArgumentOutOfRangeException : public ArgumentException {
 public:
  explicit ArgumentOutOfRangeException(const std::string& parameter)
      : ArgumentException("ArgumentOutOfRangeException",
                          "Specified argument was out of the range of valid values. Parameter name: " + parameter, {}) {
  }
};

class NullReferenceException : public Exception {
 public:
  explicit NullReferenceException(std::string message = "Object reference not set to an instance of an object")
      : Exception("NullReferenceException", std::move(message), {}) {}
};

class IndexOutOfRangeException : public Exception {
 public:
  explicit IndexOutOfRangeException(std::string message = "Index was outside the bounds of the array.")
      : Exception("IndexOutOfRangeException", std::move(message), {}) {}
};

class InvalidCastException : public Exception {
 public:
  explicit InvalidCastException(std::string message = "Specified cast is not valid.")
      : Exception("InvalidCastException", std::move(message), {}) {}
};

class InvalidOperationException : public Exception {
 public:
  explicit InvalidOperationException(std::string message)
      : Exception("InvalidOperationException", std::move(message), {}) {}
};

class KeyNotFoundException : public Exception {
 public:
  explicit KeyNotFoundException(std::string message = "The given key was not present in the dictionary.")
      : Exception("KeyNotFoundException", std::move(message), {}) {}
};

class NotSupportedException : public Exception {
 public:
  explicit NotSupportedException(std::string message = "Specified method is not supported.")
      : Exception("NotSupportedException", std::move(message), {}) {}
};

class NotImplementedException : public Exception {
 public:
  explicit NotImplementedException(std::string message = "The method or operation is not implemented.")
      : Exception("NotImplementedException", std::move(message), {}) {}
};

class FormatException : public Exception {
 public:
  explicit FormatException(std::string message) : Exception("FormatException", std::move(message), {}) {}
};

class IOException : public Exception {
 public:
  explicit IOException(std::string message) : Exception("IOException", std::move(message), {}) {}
};

}  // namespace base
