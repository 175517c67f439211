namespace Ironvale.Game;

/// <summary>The round place on which a spell works or has worked.</summary>
internal readonly record struct SpellPlace(Vector3 Center, float Radius)
{
    /// <summary>Whoever moves counts where they are drawn, and a building as far as it can be hit.</summary>
    public bool Reaches(Unit unit) => unit is BuildingUnit
        ? BraskUtil.UnitInRange(Center, unit, Radius)
        : ((Center - unit.GetRootPosition() - unit.GetDrawShift()) with { Y = 0 }).Length() < Radius;
}
