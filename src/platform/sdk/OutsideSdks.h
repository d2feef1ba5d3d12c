#pragma once
// Services of others that a build may bring along, as far as the game needs them. What is null isn't there, and the
// game does without it. All of them answer on the game's thread.

#include "platform/EventData.h"

// Counts what players do.
struct AnalyticsSdk {
    virtual ~AnalyticsSdk() = default;
    // Answers "" once everything that it needs is there, else what is wrong.
    virtual void CheckDependencies(const Action<std::string>& answer) = 0;
    virtual void LogEvent(const std::string& name, const TextMap& parameters) = 0;
};

// Knows which advertisement has led a player here.
struct AttributionSdk {
    virtual ~AttributionSdk() = default;
    virtual void Start(const std::string& devKey, const std::string& appId) = 0;
    virtual void SendEvent(const std::string& name, const TextMap& values) = 0;
    virtual std::string InstallId() = 0;
};

// A social network.
struct SocialSdk {
    virtual ~SocialSdk() = default;
    virtual void LogAppEvent(const std::string& name, const EventData& data) = 0;
};

// Asks players whether advertisements may know them, where the law wants it.
struct ConsentSdk {
    struct Request {
        bool isUnderAge = false;
        bool isAsInEurope = false;  // on these test devices
        std::vector<std::string> testDevices;
    };
    virtual ~ConsentSdk() = default;
    // Both answer "" or what went wrong.
    virtual void Update(const Request& request, const Action<std::string>& answer) = 0;
    virtual void ShowFormIfRequired(const Action<std::string>& closed) = 0;
    virtual bool CanRequestAds() = 0;
    virtual void Reset() = 0;
};

// What one showing of an advertisement has earned, in US dollars, and where.
struct AdRevenue {
    double Revenue = 0;
    std::string NetworkName, AdUnitId, AdFormat, Placement, NetworkPlacement;
};

// Shows the advertisements of many networks.
struct MediationSdk {
    struct Listener {
        Action<> loaded;
        Action<std::string> loadFailed;
        Action<> displayed;
        Action<std::string> displayFailed;
        Action<> clicked, rewarded;
        Action<AdRevenue> revenuePaid;
        Action<> hidden;
    };
    virtual ~MediationSdk() = default;
    virtual void SetIsAgeRestrictedUser(bool value) = 0;
    virtual void SetHasUserConsent(bool value) = 0;
    virtual void SetDoNotSell(bool value) = 0;
    virtual void Start(const std::string& key, const Action<bool>& answer) = 0;
    virtual void SetListener(const Listener& listener) = 0;  // in place of the one before
    virtual void ShowDebugger() = 0;
    virtual void LoadRewardedAd(const std::string& unit) = 0;
    virtual void ShowRewardedAd(const std::string& unit) = 0;
    virtual bool IsRewardedAdReady(const std::string& unit) = 0;
    virtual std::string CountryCode() = 0;
};

struct OutsideSdks : Singleton<OutsideSdks> {
    std::shared_ptr<AnalyticsSdk> analytics;
    std::shared_ptr<AttributionSdk> attribution;
    std::shared_ptr<SocialSdk> social;
    std::shared_ptr<ConsentSdk> consent;
    std::shared_ptr<MediationSdk> mediation;
};
