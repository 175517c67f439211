namespace Ironvale.Game.Island;

/// <summary>Adds ambient life to the player's own island once it has loaded. Battles have none.</summary>
public sealed class IslandLife : LoadingClientBehaviour
{
    [Authored] private Template? m_SkarnLife;
    [Authored] private Template? m_BraskLife;

    protected override void PostLoadStart()
    {
        if ((Played.Side == Faction.Skarn ? m_SkarnLife : m_BraskLife) is { } life)
            World.Copy(life);
    }
}
