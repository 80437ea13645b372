/*
 * Holds the parts of JsonSupport that don't depend on a type; the templates in the header call
 * them. When loading, ReadFile gets the text, PlainText decrypts it if needed, and the template
 * then parses it. When saving, WriteText runs the serializer and keeps the result in
 * `writableString`. The paths, switches and events are static, so all callers share them, and
 * Json::Error() carries the reason for a failure from one step to the next.
 */
#include "game/core/json/JsonSupport.h"

#include "engine/device/System.h"
#include "engine/files/Assets.h"
#include "engine/files/UserFiles.h"
#include "engine/objects/Log.h"
#include "engine/run/App.h"
#include "engine/web/Web.h"
#include "game/core/json/Aes.h"
#include "game/core/json/Md5.h"
#include "game/core/services/DontSaveAnything.h"

namespace {

constexpr char kCipherFile[] = "settings/save";

struct SaveCipher {
  static void Describe(Description<SaveCipher>& type) {
    type.Field("key", &SaveCipher::key).Field("vector", &SaveCipher::vector);
  }

  std::string key;
  std::string vector;
};

}  // namespace

CHECK_CONTENT(kCipherFile, SaveCipher);

Event<const std::exception&> JsonSupport::JsonErrorEvent;
Event<const std::string&> JsonSupport::JsonLogEvent;

void JsonSupport::LogInfo(const std::string& text) {
  if (JsonLogEvent.IsEmpty()) return Log::Info(text);
  JsonLogEvent.Raise(text);
}

void JsonSupport::LogException(const std::exception& failure) { JsonErrorEvent.Raise(failure); }

bool JsonSupport::Validate(std::string_view text) {
  // The parsed result is dropped. The call matters for the error that it leaves behind for
  // Json::Error().
  Json::Parse(text);
  return Json::Error().empty();
}

std::optional<std::string> JsonSupport::Decrypt(std::string_view text) {
  const auto cipher = Assets::Load<SaveCipher>(kCipherFile);
  return cipher ? Aes::Decrypt(text, cipher->key, cipher->vector) : std::nullopt;
}

std::optional<std::string> JsonSupport::PlainText(std::string_view text) {
  // Trying JSON first lets a caller ask for decryption and still load a plain file. The decrypted
  // text isn't checked here; that happens when the caller parses it.
  if (text.empty() || Validate(text)) return std::string(text);
  std::optional<std::string> plain = Decrypt(text);
  // Replaces the parser's message from Validate, which would only describe the encrypted text as
  // bad JSON.
  if (!plain) Json::SetError("the text is neither JSON nor encrypted with the game's key");
  return plain;
}

std::string JsonSupport::GetHash(std::string_view text) { return Md5::GetMd5Hash(text); }

std::string JsonSupport::PersistentPath() { return App::Current()->GetSetup().dataFolder.string(); }

std::string JsonSupport::GetPersistentFilePath(std::string_view fileName) {
  return Concat(InternalPath(), "/", fileName);
}

std::string JsonSupport::GetFallbackPersistentFilePath(std::string_view fileName) {
  return Concat(PersistentPath(), "/", fileName);
}

bool JsonSupport::Exists(const std::string& fileName) {
  // The path is stored even if the file turns out not to exist.
  filePath = GetPersistentFilePath(fileName);
  return Locate(fileName).has_value();
}

// The data folder is also the fallback folder, so there is only one place to look in.
std::optional<std::string> JsonSupport::Locate(const std::string& fileName) {
  return UserFiles::Exists(fileName) ? std::optional(GetPersistentFilePath(fileName)) : std::nullopt;
}

void JsonSupport::Delete(const std::string& fileName) {
  if (!UserFiles::IsFolder(fileName)) UserFiles::Delete(fileName);
  FallbackPaths.erase(fileName);
}

bool JsonSupport::IsNothing(std::string_view text, std::string_view type) {
  // The comparison is exact, so "null" with a space around it goes on to the parser.
  if (!text.empty() && text != "null") return false;
  LogInfo(Concat(type, " - LoadFromString --> Deserialization Fail string= ", text));
  return true;
}

void JsonSupport::LogDefault(std::string_view type) { LogInfo(Concat(type, " - Loading default class")); }

void JsonSupport::LogUnreadable(std::string_view path, std::string_view type) {
  LogInfo(Concat(type, " - LoadFromFullPath exception path : ", path, " Exception: ", Json::Error()));
}

void JsonSupport::LogMissingResource(std::string_view path, std::string_view type) {
  LogInfo(Concat(type, " - Load --> File Not Found in Resources path= ", path));
}

std::optional<std::string> JsonSupport::ReadFile(const std::string& path, bool decrypt, std::string_view type) {
  std::optional<std::string> text = ReadWholeFile(path);
  if (!text) {
    LogInfo(Concat(type, " - Load --> File Not Found  path= ", path));
    return std::nullopt;
  }
  if (decrypt) text = PlainText(*text);
  // At this point the text can only be missing because PlainText failed, so Json::Error() has the
  // reason.
  if (!text) LogUnreadable(path, type);
  return text;
}

std::shared_ptr<const std::string> JsonSupport::Resource(std::string_view path) {
  return Assets::Load<std::string>(path);
}

std::string JsonSupport::TextOf(const Request& request) { return std::string(request.Text()); }

bool JsonSupport::WriteText(const std::function<std::string()>& serialize, std::string_view type, std::string* text) {
  Log::Error("Werite callllsllsllslslsl");
  // Clearing first means that the caller gets an empty text on every path that returns false.
  if (text) text->clear();
  if (System::IsDevelopmentBuild() && DontSaveAnything::IsOn()) return false;
  EnableWrite = true;
  try {
    // If the serializer throws, nothing is assigned, and `writableString` keeps the text of the
    // last successful call.
    writableString = serialize();
  } catch (const std::exception& failure) {
    Log::Info("<color=green>", filePath, "</color>");
    LogException(failure);
    // A bare throw passes on the original exception. Throwing `failure` would cut it down to
    // std::exception.
    if (throwException) throw;
    return false;
  }
  if (text) *text = writableString;
  Log::Info("<color=green>WriteSuccess", type, "</color>");
  return true;
}

void JsonErrorListener::Initialize() {
  // Handlers that do nothing are enough, because LogInfo writes to the log only while JsonLogEvent
  // has no handlers.
  JsonSupport::JsonErrorEvent.Add(this, [] {});
  JsonSupport::JsonLogEvent.Add(this, [] {});
}

void JsonErrorListener::Dispose() {
  JsonSupport::JsonErrorEvent.RemoveAll(this);
  JsonSupport::JsonLogEvent.RemoveAll(this);
}
