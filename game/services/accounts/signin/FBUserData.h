#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// The social network's own shapes, for a client to fill.

struct FBUserData {
  std::string UserID;
  std::string UserName;
  std::string UserEmail;
  std::string ProfilePicURL;
};

struct FBProfilePicData {
  int height = 0;
  bool is_silhouette = false;
  std::string url;
  int width = 0;
};

struct FBProfileData {
  FBProfilePicData data;
};

struct FBFriendData {
  // The network's id, not the game's.
  std::string id;
  std::string name;
  FBProfileData picture;
  // Filled by the game.
  int level = 0;
};

struct FBFriendsDataList {
  std::vector<FBFriendData> data;
};

struct SocialInteractionData {
  void ResetData() { *this = {}; }

  std::vector<std::string> giftReceivedList;
  std::vector<std::string> giftSentList;
  std::vector<std::string> giftReqestSentList;
  std::map<std::string, int64_t> giftReceivedDic;
  std::map<std::string, int64_t> giftSentDic;
  std::map<std::string, int64_t> giftReqestSentDic;
};
