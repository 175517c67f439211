namespace Ironvale.Game.Island;

/// <summary>What people have made of an island at one moment; may be read on any thread.</summary>
/// <param name="Plots">Where buildings stand.</param>
/// <param name="Clearings">No tree hides what stands there.</param>
internal sealed record GroundPlan(Plot[] Plots, Road[] Roads, Spot[] Scorches, Spot[] Clearings);
