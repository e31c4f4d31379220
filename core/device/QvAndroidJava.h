#pragma once

#include <string>
#include <string_view>

namespace core {

// Java classes of the phone's system. This device has none: calls do nothing and give empty values, and whoever asks
// for an identifier or a permission through them goes on without.
class QvAndroidJavaClass {
 public:
  static constexpr bool IsAndroidBuild = false;

  explicit QvAndroidJavaClass(std::string className = "Unknown") : javaClassName(std::move(className)) {}
  virtual ~QvAndroidJavaClass() = default;

  const std::string& JavaClassName() const { return javaClassName; }

  // The safe forms report what fails instead of throwing.
  template <class T = void, class... Args>
  T CallStatic(std::string_view /*methodName*/, const Args&...) const {
    return T();
  }
  template <class T = void, class... Args>
  T CallStaticSafe(std::string_view /*methodName*/, const Args&...) const {
    return T();
  }
  template <class T>
  T GetStatic(std::string_view /*fieldName*/) const {
    return T();
  }
  template <class T>
  T GetStaticSafe(std::string_view /*fieldName*/) const {
    return T();
  }
  template <class T>
  void SetStatic(std::string_view /*fieldName*/, const T&) const {}
  template <class T>
  void SetStaticSafe(std::string_view /*fieldName*/, const T&) const {}

  virtual void Dispose() {}

 private:
  std::string javaClassName;
};

class QvAndroidJavaObject : public QvAndroidJavaClass {
 public:
  template <class... Args>
  explicit QvAndroidJavaObject(std::string className = "Unknown", const Args&...)
      : QvAndroidJavaClass(std::move(className)) {}

  static QvAndroidJavaObject GetSingletonInstanceSafe(const std::string& className, std::string_view /*getterName*/) {
    return QvAndroidJavaObject(className);
  }
  static QvAndroidJavaObject GetHostraActivitySafe() { return QvAndroidJavaObject("Activity"); }

  template <class T = void, class... Args>
  T Call(std::string_view /*methodName*/, const Args&...) const {
    return T();
  }
  template <class T = void, class... Args>
  T CallSafe(std::string_view /*methodName*/, const Args&...) const {
    return T();
  }
  template <class T>
  T Get(std::string_view /*fieldName*/) const {
    return T();
  }
  template <class T>
  T GetSafe(std::string_view /*fieldName*/) const {
    return T();
  }
  template <class T>
  void Set(std::string_view /*fieldName*/, const T&) const {}
  template <class T>
  void SetSafe(std::string_view /*fieldName*/, const T&) const {}
};

}  // namespace core
