/*
 * Connects the chat and copies what is logged meanwhile to the screen.
 */
namespace Ironvale.Game.Developer;

/// <summary>Calls the retired chat interface, and shows what it logs.</summary>
public sealed class DervoScene : IDeveloperScene
{
    public void Open()
    {
        UI.Skin.Load();
        UI.Skin.Use(Faction.Brask);
        Text output = Kit.Write(Kit.Over(Kit.AddGround("Retired chat"), "Log", 60, 60, 60, 120), "", "Strong", 20, null, Align.UpperLeft);
        Log.Line += Show;
        GameChat.SetTalkSessionDelegate();
        GameChat.Connect();
        // The handler is attached just around the two calls, so lines logged after Open returns
        // don't appear.
        Log.Line -= Show;

        void Show(string text, string stack, LogKind kind) => output.Value += text + "\n";
    }
}
