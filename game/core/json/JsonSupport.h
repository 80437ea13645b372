#pragma once

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <string_view>

#include "engine/json/Json.h"
#include "engine/objects/Event.h"

class Request;

// Turns described records into JSON text and back, with the game's rules for empty, encrypted and missing texts. If a
// function takes a `defaultValue` and you pass none, a new T is the default. If T has OnAfterDeserialize(), it is
// called on each T that was read or newly created.
class JsonSupport {
 public:
  static constexpr char FILE_NOT_EXIST[] = "File Not Exist";

  // The path of the last file operation, and the text that Write has created last.
  static inline std::string filePath;
  static inline std::string writableString;
  static inline Json::Style format = Json::Indented;
  // True if Write should throw when it fails. Otherwise it returns false.
  static inline bool throwException = false;
  static inline bool EnableWrite = true;
  // Always empty, because the fallback folder is the data folder itself.
  static inline std::set<std::string> FallbackPaths;

  static Event<const std::exception&> JsonErrorEvent;
  static Event<const std::string&> JsonLogEvent;
  // Raises JsonLogEvent. If that has no handlers, writes to the log.
  static void LogInfo(const std::string& text);
  static void LogException(const std::exception& failure);

  template <class T>
  static std::string Serialize(const T& value, Json::Style style = format) {
    return Json::Write(value, style);
  }

  // Returns the default if the text is empty or "null". Returns std::nullopt if it can't be read. Json::Error() then
  // says why.
  template <class T>
  static std::optional<T> LoadFromString(std::string_view text, std::optional<T> defaultValue = {}) {
    if (IsNothing(text, TypeName<T>())) return GetDefault<T>(std::move(defaultValue));
    std::optional<T> value = Json::Read<T>(text);
    if (value) AfterRead(*value);
    return value;
  }
  // Like LoadFromString, but the text may also be encrypted.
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

  // Returns true if the text is valid JSON.
  static bool Validate(std::string_view text);
  // Uses the key and the vector in content/settings/save.json.
  static std::optional<std::string> Decrypt(std::string_view text);
  // Returns the text unchanged if it is empty or JSON. Otherwise returns the decrypted text.
  static std::optional<std::string> PlainText(std::string_view text);
  static std::string GetHash(std::string_view text);

  // These four return the player's data folder or a file in it. There is no separate fallback folder.
  static std::string PersistentPath();
  static std::string InternalPath() { return PersistentPath(); }
  static std::string GetPersistentFilePath(std::string_view fileName);
  static std::string GetFallbackPersistentFilePath(std::string_view fileName);
  static bool Exists(const std::string& fileName);
  static void Delete(const std::string& fileName);

  // These four return the default if the file or resource is missing or can't be read.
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
  // These two return the default for a null pointer, and std::nullopt for a text that can't be read.
  template <class T>
  static std::optional<T> LoadFromTextAsset(const std::string* text, std::optional<T> defaultValue = {}) {
    return text ? LoadFromString<T>(*text) : GetDefault<T>(std::move(defaultValue));
  }
  template <class T>
  static std::optional<T> LoadFromWWW(const Request* request, std::optional<T> defaultValue = {}) {
    return request ? LoadFromString<T>(TextOf(*request)) : GetDefault<T>(std::move(defaultValue));
  }

  // These three write no file. They only create the text, and store it in `writableString` and `text`.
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

// Hides the messages of JsonSupport between Initialize and Dispose, so that they don't reach the log.
class JsonErrorListener final : public Tracked {
 public:
  void Initialize();
  void Dispose();
};
