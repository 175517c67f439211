namespace Ironvale.Game;

/// <summary>One hit on every enemy building in an area.</summary>
public sealed class EMPSpell : DirectDamageSpell
{
    public override List<Unit> GetTargets(Vector3 position)
    {
        UnitQuery query = QueryArea(position, m_Radius);
        query.SetBuildings();
        return query.Query();
    }
}
