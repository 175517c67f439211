namespace Ironvale.Game.UI;

/// <summary>What the common bar of a squad shows, and above whom: a bar for each member would tell nobody who is winning.</summary>
internal sealed class SquadHealth
{
    private static readonly List<Unit> s_Members = [];

    private long m_Frame = -1;

    /// <summary>Health and armour of all members when they were well.</summary>
    private float m_Most;

    /// <summary>Where the bearer was last.</summary>
    private Vector3 m_Place;

    /// <summary>Carries the bar until it falls; then the nearest of the others does. Null when all have fallen.</summary>
    public Unit? Bearer { get; private set; }

    /// <summary>Has carried the bar before.</summary>
    public Unit? LastBearer { get; private set; }

    /// <summary>Fractions of the health and armour that all members had.</summary>
    public float Health { get; private set; }

    /// <inheritdoc cref="Health"/>
    public float Armor { get; private set; }

    /// <summary>Returns null for a unit without a squad.</summary>
    public static SquadHealth? Find(Unit unit)
    {
        if (unit.GetSquad() == Unit.NO_SQUAD || unit.GetTunableHandle().Instances <= 1 || UnitManager.Get() is not { } battle)
            return null;
        (int, int) key = (unit.GetSquad(), unit.GetTunableHandle().TunableID);
        if (!battle.Memory.SquadHealths.TryGetValue(key, out SquadHealth? squad))
            battle.Memory.SquadHealths.Add(key, squad = new SquadHealth());
        if (squad.m_Frame != Time.FrameCount)
            squad.Update(battle, key.Item1, key.Item2);
        return squad;
    }

    /// <summary>Another member carries the bar from now on if that costs clearly less.</summary>
    /// <param name="rate">What it costs above a member.</param>
    /// <param name="clearly">The least difference.</param>
    /// <returns>What it costs there.</returns>
    public float PassOn(Func<Unit, float> rate, float clearly)
    {
        if (Bearer is not { } bearer || UnitManager.Get() is not { } battle)
            return 0;
        battle.GetSquad(bearer.GetSquad(), s_Members);
        s_Members.RemoveAll(member => member.GetTunableHandle().TunableID != bearer.GetTunableHandle().TunableID);
        (Unit best, float least) = s_Members.Select(member => (member, rate(member))).DefaultIfEmpty((bearer, 0)).MinBy(static rated => rated.Item2);
        s_Members.Clear();
        float before = rate(bearer);
        if (least + clearly >= before)
            return before;
        (Bearer, LastBearer) = (best, bearer);
        return least;
    }

    private void Update(UnitManager battle, int id, int card)
    {
        m_Frame = Time.FrameCount;
        Unit? before = Bearer;
        Bearer = null;
        float health = 0, armor = 0, most = 0;
        battle.GetSquad(id, s_Members);
        foreach (Unit member in s_Members)
        {
            // Who was called for help or drives for them has a bar of their own.
            if (member.GetTunableHandle().TunableID != card)
                continue;
            if (Bearer == null || member == before || (Bearer != before && GetDistance(member) < GetDistance(Bearer)))
                Bearer = member;
            HealthBehaviour own = member.GetHealth();
            health += own.GetCurrentHealth();
            armor += own.GetCurrentArmor();
            most += own.GetMaxHealth() + own.GetMaxArmor();
        }

        s_Members.Clear();
        if (Bearer != before)
            LastBearer = before;
        m_Place = Bearer?.GetPosition() ?? m_Place;
        m_Most = MathF.Max(m_Most, most);
        Health = m_Most > 0 ? health / m_Most : 0;
        Armor = m_Most > 0 ? armor / m_Most : 0;
    }

    private float GetDistance(Unit member) => Vector3.DistanceSquared(member.GetPosition(), m_Place);
}
