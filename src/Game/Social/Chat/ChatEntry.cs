/*
 * Draws one message of the chat list as a bubble at one side of its row. Setup lets Measure size
 * the bubble, aligns it, and has Refresh fill in name, rank, time and menu button. ChatPanel also
 * calls Measure alone, on a hidden row, to learn a message's height before its own row is made.
 * Clicks lead to the sender's profile card or to the context menu of the SocialScreen.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A chat message in a bubble: the player's own on the right, the others' on the left.</summary>
public sealed class ChatEntry : Behaviour, ScrollBox2ListItem<ChatMsgScrollData>
{
    /// <summary>The share of the row that a bubble may take.</summary>
    private const float WIDEST = .88f;

    /// <summary>Leaves room for name, rank and time.</summary>
    private const float NARROWEST = 280;

    [Authored] private Image m_Bubble = null!;
    [Authored] private Text m_MessageText = null!;
    [Authored] private Text m_NameText = null!;
    [Authored] private Text m_RankText = null!;
    [Authored] private Text m_TimeText = null!;
    [Authored] private SceneObject m_MenuButton = null!;
    private AllianceChatMessage m_Message = new();

    public bool IsSelf() => m_Message.IsOwn();

    public string GetPlayerID() => m_Message.SenderID;

    public DateTime GetTimeStamp() => m_Message.Timestamp;

    public void Setup(ChatMsgScrollData data)
    {
        RectTransform bubble = m_Bubble.Rect;
        // Measure has to come first, because it also stores the message that IsSelf and Refresh
        // read.
        bubble.SizeDelta = Measure(data.ChatData, data.Size.X);
        bubble.AnchorMin = bubble.AnchorMax = bubble.Pivot = new Vector2(IsSelf() ? 1 : 0, 1);
        bubble.AnchoredPosition = Vector2.Zero;
        Refresh();
    }

    /// <returns>The size of the bubble in a row of that width.</returns>
    public Vector2 Measure(AllianceChatMessage message, float rowWidth)
    {
        m_Message = message;
        m_MessageText.Value = message.Message;
        // This takes the text to be stretched over its bubble, where the size delta is minus the
        // margins.
        Vector2 margins = -m_MessageText.Rect.SizeDelta;
        // The cap by row width is applied last, so it wins over NARROWEST in a narrow row. In a
        // row of 1000 with margins of 40, a text 100 wide gives 142 and is raised to 280; one 2000
        // wide is cut to 880 and wraps within 840.
        float width = MathF.Min(MathF.Max(m_MessageText.PreferredWidth + margins.X + 2, NARROWEST), rowWidth * WIDEST);
        return new Vector2(width, m_MessageText.PreferredHeightFor(width - margins.X) + margins.Y);
    }

    public void Refresh()
    {
        m_Bubble.Sprite = Sprites.Find(IsSelf() ? "ChatOwn" : "Field");
        m_NameText.Value = AllianceManager.Instance!.GetMemberName(GetPlayerID(), m_Message.SenderName);
        m_RankText.Value = (PlayerWallet.Rank)(GetMember()?.rank ?? 0) is > PlayerWallet.Rank.Soldier and var rank ? $"({AllianceTexts.GetTitle(rank)})" : "";
        // This compares references, and the manager hands out the same object that it keeps for an
        // unsent line.
        m_TimeText.Value = AllianceChatManager.Instance.GetFailedMessages().Contains(m_Message)
            ? LocUtil.Localize("Text_Alliance_Chat_Unsent")
            : GetTimeStamp().ToLocalTime().ToString("t", CultureInfo.CurrentCulture);
        m_MenuButton.Active = !IsSelf() && Object.GetAbove<SocialScreen>() != null;
    }

    /// <summary>Whether a text repeats what somebody has written, in their language.</summary>
    public bool Quotes(Text text) => text == m_MessageText;

    public void OnClicked()
    {
        if (GetMember() is { } member)
            Object.GetAbove<ChatPanel>()!.ProfilePopup.OpenCard(Transform.Position, member, PlayerWallet.Get()!.GetPlayerFaction(), toggleCurrency: false);
    }

    public void OpenMenu() => Object.GetAbove<SocialScreen>()?.OpenContextMenu(this);

    private AllianceMemberInfo? GetMember() => PlayerWallet.Get()!.GetAllianceMember(GetPlayerID());
}
