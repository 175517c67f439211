/*
 * Shows the messages cached by AllianceChatManager, oldest at the top, and passes typed lines on
 * to it. Changes that affect the whole list only invalidate m_Width; EachFrame then notices the
 * difference and calls Refresh, so several events in one frame cost one rebuild. A single live
 * message is appended directly by ReceivedMessage. Both ways go through IsNew, which keeps a
 * message from being listed twice, and through Measure, which needs a valid m_Width. EachFrame
 * also watches the connection and asks for older messages near the top.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The alliance chat as a list with an input line. The alliance screen shows it in a column, the social screen on a full page.</summary>
public sealed class ChatPanel : Behaviour
{
    /// <summary>New messages scroll the list only while it is this close to its bottom, in canvas units.</summary>
    private const float FOLLOW_DISTANCE = 60;

    /// <summary>
    /// Holds the timestamps of the listed rows, which serve as their identity. It must be emptied
    /// together with the scroll box, or a rebuild would skip the messages.
    /// </summary>
    private readonly HashSet<DateTime> m_Listed = [];

    [Authored] private ScrollBox2 m_AllianceScrollBox = null!;
    [Authored] private Template m_RowTemplate = null!;

    /// <summary>A hidden row, for measuring messages.</summary>
    [Authored] private ChatEntry m_Ruler = null!;
    [Authored] private InputField m_MessageEntryField = null!;
    [Authored] private Button m_SendChatButton = null!;
    [Authored] private SceneObject m_ConnectionTooltip = null!;
    [Authored] private SceneObject m_NoAllianceOverlay = null!;
    private float m_Width;

    [Authored] public InspectProfilePopup ProfilePopup { get; private set; } = null!;

    private static AllianceChatManager Chat => AllianceChatManager.Instance;

    private static bool HasAlliance => PlayerWallet.Get()?.GetPlayerAlliance() > 0;

    private ScrollView View => m_AllianceScrollBox.ScrollRect;

    private float ScrollRange => MathF.Max(m_AllianceScrollBox.ContentBoxSize.Y - ((RectTransform)View.Transform).Size.Y, 0);

    /// <summary>
    /// Converts between the view's relative position, where 0 is the bottom, and canvas units.
    /// Units survive a change of content: at 100 above the bottom the share is .25 for a range of
    /// 400, and .1 once older messages extend the range to 1000. Larger values stop at the top, and
    /// a list without range gets share 1 instead of a division by zero.
    /// </summary>
    private float DistanceFromBottom
    {
        get => View.Position.Y * ScrollRange;
        set
        {
            float share = ScrollRange > 0 ? MathF.Min(value / ScrollRange, 1) : 1;
            View.Position = new Vector2(0, share);
        }
    }

    public void ButtonSendMessage()
    {
        string text = m_MessageEntryField.Value.Trim();
        if (AllianceTexts.HasBannedWord(text))
        {
            Tips.Explain("CANNOT_SEND_MESSAGE_", m_SendChatButton.Rect, "Text_Alliance_Chat_BannedWord");
        }
        else if (CheckConnectionStatusAndTellChatManager() && text.Length > 0)
        {
            AudioManager.Instance?.PlaySoundAndForget("ui_chat_send");
            // Nothing is listed here: the line appears when it comes back as a live message, or
            // through OnCacheChanged if sending fails.
            Chat.SendMessage(text);
            Log.Info("[SocialScreen] attempting to send Alliance chat message: " + text);
            m_MessageEntryField.Value = "";
            m_MessageEntryField.Press();
            DistanceFromBottom = 0;
        }
    }

    /// <returns>Whether the player can chat now.</returns>
    public bool CheckConnectionStatusAndTellChatManager()
    {
        bool hasAlliance = HasAlliance;
        bool canChat = hasAlliance && AllianceChatManager.IsConnected;
        m_NoAllianceOverlay.Active = !hasAlliance;
        m_ConnectionTooltip.Active = hasAlliance && !canChat;
        m_SendChatButton.Interactable = m_MessageEntryField.Interactable = canChat;
        // Without an alliance this may empty the cache, which raises OnCacheChanged and so queues
        // a refresh. The manager does it only while initialized, so calling this in each frame
        // doesn't repeat it.
        Chat.UpdateWithNewAllianceStatus(hasAlliance);
        return canChat;
    }

    public void ClearAllianceMessages()
    {
        m_Listed.Clear();
        m_AllianceScrollBox.Clear();
    }

    /// <summary>Lists the cached messages anew; the view stays where it is.</summary>
    public void Refresh()
    {
        // Has to be read before clearing, which changes the range that it is computed from.
        float distance = DistanceFromBottom;
        ClearAllianceMessages();
        if (HasAlliance)
        {
            // The cache comes newest first and is reversed; unsent lines follow at the bottom,
            // whatever their time.
            IEnumerable<AllianceChatMessage> messages = Chat.GetSortedCachedMessages().AsEnumerable().Reverse().Concat(Chat.GetFailedMessages());
            m_AllianceScrollBox.AddItems([.. messages.Where(IsNew).Select(Measure)], m_RowTemplate);
        }

        DistanceFromBottom = distance;
    }

    protected override void WhenCreated()
    {
        m_MessageEntryField.Limit = AllianceChatManager.HARD_CHARACTER_LIMIT_FOR_CHAT;
        m_MessageEntryField.Filter = AllianceTexts.OnValidateInput;
        m_MessageEntryField.Submitted.Add(_ => ButtonSendMessage());
    }

    protected override void WhenEnabled()
    {
        AllianceChatManager.OnMessageReceived += ReceivedMessage;
        AllianceChatManager.OnCacheChanged += QueueRefresh;
        AllianceManager.OnMembersReceived += QueueRefresh;
        ChatWidgetScreen.Get()?.ResetUnreadCount();
        ClearAllianceMessages();
        QueueRefresh();
    }

    protected override void WhenDisabled()
    {
        AllianceChatManager.OnMessageReceived -= ReceivedMessage;
        AllianceChatManager.OnCacheChanged -= QueueRefresh;
        AllianceManager.OnMembersReceived -= QueueRefresh;
        ProfilePopup.Object.Active = false;
    }

    protected override void EachFrame()
    {
        CheckConnectionStatusAndTellChatManager();
        float width = ((RectTransform)View.Transform).Size.X - m_AllianceScrollBox.Padding.X - m_AllianceScrollBox.Padding.Z;
        if (width != m_Width)
        {
            m_Width = width;
            Refresh();
        }

        // This is the distance from the top. A list shorter than the view has range 0 and passes
        // too, so fetching goes on until the view is filled or the history ends.
        if (ScrollRange - DistanceFromBottom < FOLLOW_DISTANCE)
            Chat.GetOlderMessages();
    }

    /// <summary>No row fits this width, so the next frame measures them again.</summary>
    private void QueueRefresh() => m_Width = float.NaN;

    private void ReceivedMessage(AllianceChatMessage message)
    {
        if (!message.IsOwn())
            AudioManager.Instance?.PlaySoundAndForget("ui_chat_receive");
        // With a refresh pending, the message is left to it: the manager caches a message before
        // raising the event. IsNew comes last because it marks the message as listed.
        if (float.IsNaN(m_Width) || !HasAlliance || !IsNew(message))
            return;
        // Must be read before the new row extends the range.
        bool follows = DistanceFromBottom < FOLLOW_DISTANCE;
        m_AllianceScrollBox.AddItem(Measure(message), m_RowTemplate, animated: true);
        if (follows)
            DistanceFromBottom = 0;
    }

    private bool IsNew(AllianceChatMessage message) => m_Listed.Add(message.Timestamp);

    private ChatMsgScrollData Measure(AllianceChatMessage message) => new(message, new Vector2(m_Width, m_Ruler.Measure(message, m_Width).Y));
}
