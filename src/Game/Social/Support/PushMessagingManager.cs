namespace Ironvale.Game;

/// <summary>Keeps the device's push token for the support desk, and passes the desk's own push messages on to it.</summary>
public sealed class PushMessagingManager : Singleton<PushMessagingManager>
{
    /// <summary>The origin with which the support desk marks its messages.</summary>
    public const string SUPPORT_ORIGIN = "support";

    private string? m_Token;

    public void StartPushMessaging()
    {
        Log.Info("[PushMessagingManager] Starting");
        IPushMessages service = Host.Services.PushMessages;
        service.Token += OnTokenReceived;
        service.Message += OnMessageReceived;
        service.Start(static missing =>
        {
            if (missing != null)
                Log.Error($"[PushMessagingManager] Dependencies are not available: {missing}");
            else
                Log.Info("[PushMessagingManager] Push messaging is ready");
        });
    }

    public string? GetToken() => m_Token;

    public void OnTokenReceived(string token) => m_Token = token;

    public static void OnMessageReceived(string sender, IReadOnlyDictionary<string, string> data)
    {
        Log.Info($"[PushMessagingManager] Received a message from {sender}");
        if (data.GetValueOrDefault("origin") == SUPPORT_ORIGIN)
            Host.Services.SupportDesk.HandlePushMessage(data.ToDictionary(static entry => entry.Key, static entry => (object)entry.Value));
    }
}
