#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/json/Json.h"
#include "engine/objects/Event.h"

class Request;

// Described records to JSON text and back, with the game's rules for what is empty, encrypted or missing. Where a
// `defaultValue` is taken, none means a new T. A T that has OnAfterDeserialize() gets that call after it was read or
// newly made.
class JsonSupport {
 public:
  static constexpr char FILE_NOT_EXIST[] = "File Not Exist";

  // Of the last file operation, and of the last Write.
  static inline std::string filePath;
  static inline std::string writableString;
  static inline Json::Style format = Json::Indented;
  // Whether Write passes a failure on instead of answering false.
  static inline bool throwException = false;
  static inline bool EnableWrite = true;
  // The names that were found only in the fallback folder.
  static inline std::set<std::string> FallbackPaths;

  static Event<const std::exception&> JsonErrorEvent;
  static Event<const std::string&> JsonLogEvent;
  // To JsonLogEvent, or to the log when nobody listens.
  static void LogInfo(const std::string& text);
  static void LogException(const std::exception& failure);

  template <class T>
  static std::string Serialize(const T& value, Json::Style style = format) {
    return Json::Write(value, style);
  }

  // The empty text and "null" give the default. None when the text cannot be read; Json::Error() says why.
  template <class T>
  static std::optional<T> LoadFromString(std::string_view text, std::optional<T> defaultValue = {}) {
    if (IsNothing(text, TypeName<T>())) return GetDefault<T>(std::move(defaultValue));
    std::optional<T> value = Json::Read<T>(text);
    if (value) AfterRead(*value);
    return value;
  }
  // Takes plain JSON as well.
  template <class T>
  static std::optional<T> LoadFromEncryptedString(std::string_view text, std::optional<T> defaultValue = {}) {
    const std::optional<std::string> plain = PlainText(text);
    return plain ? LoadFromString<T>(*plain, std::move(defaultValue)) : std::nullopt;
  }
  template <class T>
  static std::optional<T> LoadFromStringAnonymousType(std::string_view text, const T& /*sample*/) {
    return Json::Read<T>(text);
  }

  template <class T>
  static T GetDefault(std::optional<T> defaultValue = {}) {
    LogDefault(TypeName<T>());
    if (!defaultValue) AfterRead(defaultValue.emplace());
    return std::move(*defaultValue);
  }

  // Whether it is a JSON value of any kind.
  static bool Validate(std::string_view text);
  // With the key and vector of content/settings/save.json.
  static std::optional<std::string> Decrypt(std::string_view text);
  // The text itself when it is JSON or empty, else its decryption.
  static std::optional<std::string> PlainText(std::string_view text);
  static std::string GetHash(std::string_view text);

  // The persistent and the internal path are both the data folder.
  static std::string PersistentPath();
  static std::string InternalPath() { return PersistentPath(); }
  static std::string GetPersistentFilePath(std::string_view fileName);
  static std::string GetFallbackPersistentFilePath(std::string_view fileName);
  static bool Exists(const std::string& fileName);
  static void Delete(const std::string& fileName);

  // A file or resource that is missing or cannot be read gives the default.
  template <class T>
  static T LoadFromFullPath(const std::string& path, bool decrypt, std::optional<T> defaultValue = {}) {
    if (const std::optional<std::string> text = ReadFile(path, decrypt, TypeName<T>())) {
      if (std::optional<T> value = LoadFromString<T>(*text, defaultValue)) return std::move(*value);
      LogUnreadable(path, TypeName<T>());
    }
    return GetDefault<T>(std::move(defaultValue));
  }
  template <class T>
  static T LoadFromPersistent(const std::string& fileName, bool decrypt, std::optional<T> defaultValue = {}) {
    const std::optional<std::string> path = Locate(fileName);
    return path ? LoadFromFullPath<T>(*path, decrypt, std::move(defaultValue)) : GetDefault<T>(std::move(defaultValue));
  }
  template <class T>
  static T LoadFromExternal(const std::string& fileName, const std::string& basePath, const std::string& quality,
                            bool decrypt, std::optional<T> defaultValue = {}) {
    return LoadFromFullPath<T>(basePath + (quality.empty() ? "" : quality + "/") + fileName, decrypt,
                               std::move(defaultValue));
  }
  template <class T>
  static T LoadFromResources(std::string_view path, std::optional<T> defaultValue = {}) {
    if (std::optional<T> value = LoadFromTextAsset<T>(Resource(path).get(), defaultValue)) return std::move(*value);
    LogMissingResource(path, TypeName<T>());
    return GetDefault<T>(std::move(defaultValue));
  }
  // LoadFromTextAsset and LoadFromWWW give the default for a null pointer, and none for a text that cannot be read.
  template <class T>
  static std::optional<T> LoadFromTextAsset(const std::string* text, std::optional<T> defaultValue = {}) {
    return text ? LoadFromString<T>(*text) : GetDefault<T>(std::move(defaultValue));
  }
  template <class T>
  static std::optional<T> LoadFromWWW(const Request* request, std::optional<T> defaultValue = {}) {
    return request ? LoadFromString<T>(TextOf(*request)) : GetDefault<T>(std::move(defaultValue));
  }

  // Write, Save and SaveToExactPath only make the text, for `writableString` and `text`: they write no file.
  template <class T>
  static bool Write(const T& value, bool /*decrypt*/, std::string* text = nullptr) {
    return WriteText([&] { return Serialize(value); }, TypeName<T>(), text);
  }
  template <class T>
  static bool Save(std::string_view fileName, const T& value, bool decrypt, std::string* text = nullptr) {
    filePath = GetPersistentFilePath(fileName);
    return Write(value, decrypt, text);
  }
  template <class T>
  static bool SaveToExactPath(std::string_view path, const T& value, bool decrypt) {
    filePath = path;
    return Write(value, decrypt);
  }

 private:
  template <class T>
  static void AfterRead([[maybe_unused]] T& value) {
    if constexpr (requires { value.OnAfterDeserialize(); }) value.OnAfterDeserialize();
  }

  static bool IsNothing(std::string_view text, std::string_view type);
  static void LogDefault(std::string_view type);
  static void LogUnreadable(std::string_view path, std::string_view type);
  static void LogMissingResource(std::string_view path, std::string_view type);
  static std::optional<std::string> Locate(const std::string& fileName);
  static std::optional<std::string> ReadFile(const std::string& path, bool decrypt, std::string_view type);
  static std::shared_ptr<const std::string> Resource(std::string_view path);
  static std::string TextOf(const Request& request);
  static bool WriteText(const std::function<std::string()>& serialize, std::string_view type, std::string* text);
};

// While it is installed, what JsonSupport has to report is dropped.
class JsonErrorListener final : public Tracked {
 public:
  void Initialize();
  void Dispose();
};
