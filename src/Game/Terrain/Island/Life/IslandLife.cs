namespace Ironvale.Game.Island;

/// <summary>Brings the player's own island to life as soon as it has loaded. In battles everybody stays at home.</summary>
public sealed class IslandLife : LoadingClientBehaviour
{
    [Authored] private Template? m_SkarnLife;
    [Authored] private Template? m_BraskLife;

    protected override void PostLoadStart()
    {
        if ((PlayerWallet.Get()?.GetPlayerFaction() == Faction.Skarn ? m_SkarnLife : m_BraskLife) is { } life)
            World.Copy(life);
    }
}
