namespace Ironvale.Engine;

/// <summary>Opens the game server's help page. There is no staff, so it discards all data about the player.</summary>
public sealed class LocalSupportDesk(ServerSink server) : ISupportDesk
{
    /// <summary>Shows the page at an address; null uses the browser.</summary>
    public Action<string>? Viewer { get; set; }

    public ICampaignsListener? CampaignsListener { get; set; }

    public void ShowFaqs()
    {
        string page = server.Address + "/pages/help";
        if (Viewer != null)
            Viewer(page);
        else
            App.OpenUrl(page);
    }

    public void ShowConversation(IReadOnlyDictionary<string, object> metadata) => ShowFaqs();

    public void Install(string apiKey, string domain, string appId)
    {
    }

    public void Login(string userId, string email)
    {
    }

    public void Update(IReadOnlyDictionary<string, object> metadata)
    {
    }

    public void RegisterDeviceToken(string token)
    {
    }

    public void HandlePushMessage(IReadOnlyDictionary<string, object> data)
    {
    }
}
