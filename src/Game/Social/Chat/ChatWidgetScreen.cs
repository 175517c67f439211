/*
 * Keeps one line of chat on the HUD up to date and counts the live messages that arrive while the
 * widget is enabled. AddMessage handles a live message and raises the count; ShowLatest rebuilds
 * the line from the manager's cache when the screen opens, the cache changes or member data
 * arrives, without counting anything. The count goes back to zero when a ChatPanel is enabled or
 * ShowLatest finds no alliance.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The latest chat message on the HUD, with the number of unread ones.</summary>
public sealed class ChatWidgetScreen : Screen
{
    [Authored] private Text m_ChatText = null!;
    [Authored] private BadgeNotification m_Badge = null!;

    /// <summary>The widget, and where it is: on the map, an invitation to chat would hide what can be attacked.</summary>
    [Authored] private RectTransform m_Line = null!, m_Wide = null!, m_Small = null!;
    private int m_UnreadCount;

    public RectTransform Place => m_Line;

    public static ChatWidgetScreen? Get() => ScreenManager.Get().GetScreen<ChatWidgetScreen>(ScreenType.ChatWidget);

    public static void OnClicked()
    {
        ScreenManager screens = ScreenManager.Get();
        // Checked before the sound, so that a click ignored under these screens stays silent.
        if (screens.IsScreenOpen(ScreenType.GachaCanvas) || screens.IsScreenOpen(ScreenType.PlayerProgression))
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        screens.OpenScreen(ScreenType.Social);
    }

    public void AddWithoutBadge(AllianceChatMessage message) =>
        m_ChatText.Value = $"{AllianceManager.Instance!.GetMemberName(message.SenderID, message.SenderName)}: {message.Message}";

    public void AddMessage(AllianceChatMessage message)
    {
        // Raised before it is shown: after two unread messages the badge gets 3.
        m_Badge.Push(++m_UnreadCount);
        AddWithoutBadge(message);
        if (!message.IsOwn())
            AudioManager.Instance?.PlaySoundAndForget("ui_chat_receive");
    }

    public void ResetUnreadCount()
    {
        m_UnreadCount = 0;
        m_Badge.Push(0);
    }

    protected override void OnOpen() => ShowLatest();

    protected override void WhenEnabled()
    {
        AllianceChatManager.OnMessageReceived += AddMessage;
        AllianceChatManager.OnCacheChanged += ShowLatest;
        // Names are looked up among the alliance's members, so the line is written again when
        // their data arrives.
        AllianceManager.OnMembersReceived += ShowLatest;
    }

    protected override void WhenDisabled()
    {
        AllianceChatManager.OnMessageReceived -= AddMessage;
        AllianceChatManager.OnCacheChanged -= ShowLatest;
        AllianceManager.OnMembersReceived -= ShowLatest;
    }

    /// <summary>
    /// Copies the whole placement of one of two authored rectangles, so the layouts can be edited
    /// in the template without touching this code.
    /// </summary>
    private void Fit(bool isSmall)
    {
        RectTransform place = isSmall ? m_Small : m_Wide;
        (m_Line.AnchorMin, m_Line.AnchorMax, m_Line.Pivot) = (place.AnchorMin, place.AnchorMax, place.Pivot);
        (m_Line.AnchoredPosition, m_Line.SizeDelta) = (place.AnchoredPosition, place.SizeDelta);
        m_ChatText.Object.Active = !isSmall;
    }

    private void ShowLatest()
    {
        // A missing wallet counts as no alliance. That case shows the invitation, shrunk to the
        // small form on the world map; an alliance with an empty cache shows the prompt to write.
        bool hasAlliance = PlayerWallet.Get()?.GetPlayerAlliance() is > 0;
        Fit(isSmall: !hasAlliance && Modes.Current == GameMode.WorldMap);
        if (!hasAlliance)
        {
            m_ChatText.Value = LocUtil.Localize("Text_SOCIAL_NoAlliance_JoinAnAllianceToChat");
            ResetUnreadCount();
        }
        else if (AllianceChatManager.Instance.FindLatestMessage() is { } latest)
        {
            AddWithoutBadge(latest);
        }
        else
        {
            m_ChatText.Value = LocUtil.Localize("Text_Alliance_WriteHere");
        }
    }
}
