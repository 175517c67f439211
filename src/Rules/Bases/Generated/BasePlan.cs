namespace Ironvale.Rules;

/// <summary>The layout of a generated base.</summary>
public sealed record BasePlan(int AreaLevel, IReadOnlyList<PlacedBuilding> Buildings, IReadOnlyList<Wall> Walls);
