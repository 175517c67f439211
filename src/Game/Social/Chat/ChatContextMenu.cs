using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A small menu on a chat message that leads to its sender's profile.</summary>
public sealed class ChatContextMenu : Behaviour
{
    private ChatEntry? m_Entry;
    private long m_OpeningFrame;

    /// <summary>The menu receives the back key before the page below it.</summary>
    public override int Order => -1;

    public void Initialize(ChatEntry entry) => m_Entry = entry;

    public void ShowProfile()
    {
        Log.Info("[ChatContext] Show profile");
        if (m_Entry.Exists())
            SimpleContextMenu.OpenProfile(m_Entry.GetPlayerID(), Factions.FactionToInt(PlayerWallet.Get()!.GetPlayerFaction()));
    }

    public void Close() => Object.Active = false;

    protected override void WhenEnabled() => m_OpeningFrame = Time.FrameCount;

    protected override void EachFrame()
    {
        if (Keys.ConsumeBack())
            Close();
    }

    /// <summary>The click that opens the menu doesn't close it again.</summary>
    protected override void AfterFrame()
    {
        if (!Pointer.Up || Time.FrameCount == m_OpeningFrame)
            return;
        Log.Info("[ChatContextMenu] mouse button pressed, closing...");
        Close();
    }
}
