namespace Ironvale.Rules;

/// <summary>What raids can take, by the victim's headquarters.</summary>
public sealed class ResourceStealingDB : DataList<ResourceStealing>
{
    /// <summary>The row of a headquarters level; levels outside the table use its ends.</summary>
    public ResourceStealing? GetForLevel(int oppHQLvl) => Get(Math.Clamp(oppHQLvl - 1, 0, Math.Max(0, Count - 1)));
}
