using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A small menu on a chat message that leads to its sender's profile.</summary>
public sealed class ChatContextMenu : Behaviour
{
    private ChatEntry? m_Entry;

    public void Initialize(ChatEntry entry) => m_Entry = entry;

    public void ShowProfile()
    {
        Log.Info("[ChatContext] Show profile");
        if (m_Entry.Exists())
            SimpleContextMenu.OpenProfile(m_Entry.GetPlayerID(), Factions.FactionToInt(PlayerWallet.Get()!.GetPlayerFaction()));
    }

    public void Close() => Object.Active = false;

    protected override void AfterFrame()
    {
        if (!Pointer.Up)
            return;
        Log.Info("[ChatContextMenu] mouse button pressed, closing...");
        Close();
    }
}
