#pragma once
// Services of others that a build may bring along, as far as the game needs them. What is null isn't there, and the
// game does without it. All of them answer on the game's thread.

#include "platform/EventData.h"

// Where all reports of the game go.
struct TrackingSdk {
    virtual ~TrackingSdk() = default;
    virtual void Start(const std::string& id, const std::string& serverUrl) = 0;
    virtual void TrackAppEvents() = 0;  // from now on it reports each start, end and installation by itself
    virtual void Track(const std::string& name, const EventData& data) = 0;
    virtual void Login(const std::string& userId) = 0;
};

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

// A social network, with whose account players can sign in.
struct SocialSdk {
    virtual ~SocialSdk() = default;
    virtual bool IsStarted() = 0;
    // Answers whether it has started. "hidden" hears whether its own screens cover the game.
    virtual void Start(const Action<bool>& answer, const Action<bool>& hidden) = 0;
    virtual void SetAutoLogAppEvents(bool isOn) = 0;
    virtual void ActivateApp() = 0;  // the game is in use
    virtual void LogAppEvent(const std::string& name, const EventData& data) = 0;

    // The player is still signed in from an earlier start, too.
    virtual bool IsSignedIn() = 0;
    virtual std::string UserId() = 0;
    // Asks the player. "closed" comes whatever they did.
    virtual void SignIn(const std::vector<std::string>& permissions, const Action<>& closed) = 0;
};

// Signs players in with the account of their phone.
struct AppleSdk {
    enum class Credential { Authorized, Revoked, NotFound, Transferred };
    struct Failure {
        std::string code;  // "Canceled", …
        std::string text;
    };
    virtual ~AppleSdk() = default;
    virtual void Update() = 0;  // each frame: it answers only then
    virtual void CheckCredential(const std::string& userId, const Action<Credential>& state,
                                 const Action<Failure>& fail) = 0;
    // Asks the player, also for name and mail address. Answers the user id; "": another kind of account was chosen.
    virtual void SignIn(const Action<std::string>& signedIn, const Action<Failure>& fail) = 0;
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

// The store's own question how many stars the game gets. Both answer "" or what went wrong.
struct ReviewSdk {
    virtual ~ReviewSdk() = default;
    virtual void Request(const Action<std::string>& answer) = 0;
    virtual void Launch(const Action<std::string>& answer) = 0;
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
    std::shared_ptr<TrackingSdk> tracking;
    std::shared_ptr<AnalyticsSdk> analytics;
    std::shared_ptr<AttributionSdk> attribution;
    std::shared_ptr<SocialSdk> social;
    std::shared_ptr<AppleSdk> apple;
    std::shared_ptr<ConsentSdk> consent;
    std::shared_ptr<ReviewSdk> review;
    std::shared_ptr<MediationSdk> mediation;
};
