#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// The data that the social network provides. The game has no client for the network, so there is only test data, in
// development builds.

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
  // The friend's id at the network, not in this game.
  std::string id;
  std::string name;
  FBProfileData picture;
  // The friend's level in this game, which the network doesn't know.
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
