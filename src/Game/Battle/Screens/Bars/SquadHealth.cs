namespace Ironvale.Game.UI;

/// <summary>What the common bar of a squad shows, and above whom: a bar for each member would tell nobody who is winning.</summary>
internal sealed class SquadHealth
{
    private static readonly List<Unit> s_Members = [];

    /// <summary>Between two looks whether the sign of danger covers a face, and for how long it then stays with another member.</summary>
    private const double SECONDS_BETWEEN_LOOKS = .25, SECONDS_KEPT = 2;

    private long m_Frame = -1;
    private double m_NextChoice;

    /// <summary>Health and armour of all members when they were well.</summary>
    private float m_Most;

    /// <summary>Where the bearer was last.</summary>
    private Vector3 m_Place;

    /// <summary>
    /// Carries the bar until it falls; then the nearest of the others does. While the squad calls for help, who stands clear may take it over. Null when
    /// all have fallen.
    /// </summary>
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

        if (Bearer != null && Time.Now >= m_NextChoice && EndangeredSquad.Has(Bearer))
            ChooseClear(Bearer, card);
        s_Members.Clear();
        if (Bearer != before)
            LastBearer = before;
        m_Place = Bearer?.GetPosition() ?? m_Place;
        m_Most = MathF.Max(m_Most, most);
        Health = m_Most > 0 ? health / m_Most : 0;
        Armor = m_Most > 0 ? armor / m_Most : 0;
    }

    private float GetDistance(Unit member) => Vector3.DistanceSquared(member.GetPosition(), m_Place);

    /// <summary>Passes the bar on if its sign covers a face and wouldn't do so above another member.</summary>
    private void ChooseClear(Unit bearer, int card)
    {
        m_NextChoice = Time.Now + SECONDS_BETWEEN_LOOKS;
        if (MarkLayout.FindArea(bearer) is not { } mark || !MarkObstacles.CoversFace(mark, bearer, bearer))
            return;
        Unit? clear = s_Members.Where(member => member.GetTunableHandle().TunableID == card && !MarkObstacles.CoversFace(mark, bearer, member))
            .MinBy(GetDistance);
        if (clear != null)
            (Bearer, m_NextChoice) = (clear, Time.Now + SECONDS_KEPT);
    }
}
