namespace Ironvale.Rules;

/// <summary>The player's progress, as offers, events and tasks need it.</summary>
public readonly record struct PlayerProgress(Faction Faction, int Level, int BraskTier, int SkarnTier, int HQLevel)
{
    /// <summary>The tier of the faction that is played.</summary>
    public int PvPTier => Faction == Faction.Skarn ? SkarnTier : BraskTier;
}
