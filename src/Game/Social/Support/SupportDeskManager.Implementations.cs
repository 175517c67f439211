/*
 * Puts one interface before the support desk, with a version that forwards to the host's service
 * and one that only logs. Initialize comes first; the runtime version installs the service, logs
 * the player in by user ID, and then sets itself as campaign listener and hands over the push
 * token. The nested classes write through the manager's private log methods, so their lines carry
 * its tag.
 */
namespace Ironvale.Game;

/// <summary>The ways of reaching the support desk.</summary>
public sealed partial class SupportDeskManager
{
    public abstract class SupportDeskImplementation
    {
        /// <summary>
        /// The manager keeps the result as Initialized and opens no pages while it is false.
        /// </summary>
        public abstract bool Initialize();

        public abstract void ShowConversation(Dictionary<string, object> metadata);

        public abstract void ShowFAQs();

        public abstract void updateMetaData(Dictionary<string, object> metadata);
    }

    /// <summary>Uses the host's service.</summary>
    public sealed class RuntimeImplementation : SupportDeskImplementation, ICampaignsListener
    {
        private static ISupportDesk Service => Host.Services.SupportDesk;

        public override bool Initialize()
        {
            // Whatever throws in here, be it absent settings, an absent wallet or the service
            // itself, becomes a log line and a result of false, so the manager's start goes on.
            try
            {
                ServiceSettings settings = SettingsData.Instance!.Services;
                Service.Install(settings.SupportApiKey, settings.SupportDomain, settings.SupportAppID);
                Service.Login(PlayerWallet.Get()!.GetUserID(), email: "");
            }
            catch (Exception problem)
            {
                LogError("Caught exception while initializing:\n{0}", problem);
                return false;
            }

            Log("setting campaign delegate");
            Service.CampaignsListener = this;
            // The token comes through an event and may still be null; registration is then
            // skipped, and the result is true all the same.
            if (PushMessagingManager.Instance?.GetToken() is { } token)
                Service.RegisterDeviceToken(token);
            return true;
        }

        public override void ShowConversation(Dictionary<string, object> metadata) => Service.ShowConversation(metadata);

        public override void ShowFAQs() => Service.ShowFaqs();

        public override void updateMetaData(Dictionary<string, object> metadata) => Service.Update(metadata);

        public void OnUnreadMessagesCount(int count) => Log("Unread campaign messages: {0}", count);

        public void OnSessionBegan() => Log("Campaign interaction began");

        public void OnSessionEnded() => Log("Campaign interaction ended");
    }

    /// <summary>Only logs, for tools that run without services.</summary>
    public sealed class EditorImplementation : SupportDeskImplementation
    {
        public override bool Initialize()
        {
            Log("Initialize() not implemented in editor");
            // True lets a caller go on to the other methods, which only log here.
            return true;
        }

        public override void ShowConversation(Dictionary<string, object> metadata) => Log("ShowConversation() not implemented in editor");

        public override void ShowFAQs() => Log("ShowFAQs() not implemented in editor");

        public override void updateMetaData(Dictionary<string, object> metadata) => Log("updateMetaData() not implemented in editor");
    }
}
