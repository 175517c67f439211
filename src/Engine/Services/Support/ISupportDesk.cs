namespace Ironvale.Engine;

/// <summary>A service that shows help pages and conversations with the support staff.</summary>
public interface ISupportDesk
{
    ICampaignsListener? CampaignsListener { get; set; }

    void Install(string apiKey, string domain, string appId);

    void Login(string userId, string email);

    void Update(IReadOnlyDictionary<string, object> metadata);

    void ShowFaqs();

    void ShowConversation(IReadOnlyDictionary<string, object> metadata);

    void RegisterDeviceToken(string token);

    void HandlePushMessage(IReadOnlyDictionary<string, object> data);
}
