using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>What a list knows of another player: enough to open their profile while the rest is being fetched.</summary>
public sealed record PlayerSummary(string UserID, string Name, string Alliance, int Level, int PvpTier, Faction Faction)
{
    /// <param name="toggleCurrency">The profile hides the Diamond bar while it is open.</param>
    public void OpenProfile(bool toggleCurrency = false)
    {
        OtherPlayerProfileScreen.Get()?.ReadLocalPlayerInfo(UserID, Name, Alliance, Level, PvpTier, Faction, toggleCurrency);
        ScreenManager.Get().OpenScreen(ScreenType.OtherPlayerProfile);
    }
}
