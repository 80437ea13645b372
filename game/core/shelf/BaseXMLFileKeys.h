#pragma once

// The names of XML data files, and their folder.
namespace BaseXMLFileKeys {

inline constexpr char TimerActiveEntryLogs[] = "TimerActiveEntryLogs";
inline constexpr char ActiveQuests[] = "ActiveQuests";
inline constexpr char XMLBundlePrefix[] = "Assets/ExternalAssets/AssetBundleSources/XML/";

}  // namespace BaseXMLFileKeys
