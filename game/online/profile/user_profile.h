#pragma once

#include <string>

#include "engine/store/json.h"

// What the makers learn of a player's game. All of it is text, and nobody else reads it.
struct UserProfile {
    std::string userId, language, totalSessionTime, installTime, verInstall, facebookID, gold,
        levelMax, levelMaxDL, removeAdsStatus, payingUser, payingPredict, rewardedCount,
        interstitalCount, rewardedClick, interstitalClick, revIAP, revAds, levelFirstBuyIAP,
        ofssetDayBuyIAP, goldBeforeBuyIAP, mediaSourceBuyIAP;
    // No service tells where players come from.
    std::string afStatus, afMediaSource, afCampaign, afCampaignId, afKeywords, afCPI, costsCentsUSD,
        origCost, iadAttribution, iadCampaignId, iadCampaignName, iadPurchaseDate, iadClickDate,
        iadAdgroupId, iadAdgroupName, iadCountryOrRegion, iadKeyword;
    std::string levelMaxVip;
    std::string iadKeywordId, iadKeywordMatchtype, goldBill;
    std::string modeTest, abTestGroup, user_pseudo_id;
    JSON_FIELDS(userId, language, totalSessionTime, installTime, verInstall, facebookID, gold,
                levelMax, levelMaxDL, removeAdsStatus, payingUser, payingPredict, rewardedCount,
                interstitalCount, rewardedClick, interstitalClick, revIAP, revAds, levelFirstBuyIAP,
                ofssetDayBuyIAP, goldBeforeBuyIAP, mediaSourceBuyIAP, afStatus, afMediaSource,
                afCampaign, afCampaignId, afKeywords, afCPI, costsCentsUSD, origCost,
                iadAttribution, iadCampaignId, iadCampaignName, iadPurchaseDate, iadClickDate,
                iadAdgroupId, iadAdgroupName, iadCountryOrRegion, iadKeyword, levelMaxVip,
                iadKeywordId, iadKeywordMatchtype, goldBill, modeTest, abTestGroup, user_pseudo_id)

    static UserProfile Of(const std::string& player);   // As the game stands now.
    static std::string FormatTime(int seconds);         // "000001:02:05"
};

// The first hint and the first purchase: at which level, and when. Kept for the profile.
namespace LevelFunnel {

enum PropertyInFunnel { FIRST_HINT, FIRST_IAP };
void Post(PropertyInFunnel property);

}   // namespace LevelFunnel
