namespace Ironvale.Game;

/// <summary>The round place on which a spell works or has worked.</summary>
internal readonly record struct SpellPlace(Vector3 Center, float Radius)
{
    /// <param name="unit">Where it is drawn counts. A building is also reached by its edge.</param>
    public bool Reaches(Unit unit)
    {
        Vector3 away = (Center - unit.GetRootPosition() - unit.GetDrawShift()) with { Y = 0 };
        return away.Length() < Radius + (unit is BuildingUnit ? unit.GetDrawWidth() / 2 : 0);
    }
}
