/*
 * Hosts a ChatPanel and the context menu of its entries. Opening the screen closes a leftover menu
 * and shows the mode used last; Show switches the panel's object on or off, and enabling it makes
 * the panel rebuild its list. A ChatEntry finds this screen above itself and calls
 * OpenContextMenu.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The chat on a page of its own. No server offers a global chat, so the template has no tab for that mode.</summary>
public sealed class SocialScreen : Screen, IArrangesHud
{
    [Authored] private ChatPanel m_AllianceChat = null!;
    [Authored] private TabButton m_ButtonAlliance = null!;
    [Authored] private TabButton? m_ButtonGlobal;
    [Authored] private ChatContextMenu m_ContextMenu = null!;
    private ChatMsgDataType m_ChatMode = ChatMsgDataType.GUILD_CHAT;

    public static SocialScreen? Get() => ScreenManager.Get().GetScreen<SocialScreen>(ScreenType.Social);

    public ChatMsgDataType GetChatMode() => m_ChatMode;

    public void ShowAllianceChat() => Show(ChatMsgDataType.GUILD_CHAT);

    public void ShowGlobalChat() => Show(ChatMsgDataType.ROOM_CHAT);

    public void ClearAllianceMessages() => m_AllianceChat.ClearAllianceMessages();

    public void ButtonGoToAllianceMenu()
    {
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.GENERIC);
        Close();
        AllianceUIManager.OpenAllianceScreen();
    }

    public void OpenContextMenu(ChatEntry entry)
    {
        Log.Info("[SocialScreen] opening context menu");
        // The entry is set before the menu becomes active, so the menu never appears without its
        // message. Only the height follows the entry; the horizontal position stays as authored.
        m_ContextMenu.Initialize(entry);
        m_ContextMenu.Transform.Position = m_ContextMenu.Transform.Position with { Y = entry.Transform.Position.Y };
        m_ContextMenu.Object.Active = true;
    }

    public void CloseContextMenu() => m_ContextMenu.Close();

    public Surroundings Arrange(Surroundings below) => Surroundings.Nothing;

    protected override void OnOpen()
    {
        CloseContextMenu();
        Show(m_ChatMode);
    }

    private void Show(ChatMsgDataType mode)
    {
        m_ChatMode = mode;
        // In ROOM_CHAT mode the panel is hidden, and a missing tab button is simply not selected.
        m_AllianceChat.Object.Active = mode == ChatMsgDataType.GUILD_CHAT;
        (mode == ChatMsgDataType.GUILD_CHAT ? m_ButtonAlliance : m_ButtonGlobal)?.Select();
    }
}
