namespace Ironvale.Game;

/// <summary>Leads a figure on its way around others, through which the straight way to its place would lead.</summary>
internal sealed class FigurePassing(Unit unit)
{
    /// <summary>Others that are seen so many times as far away as they just don't touch may be met before the next look.</summary>
    private const float SIGHT = 2.2f;

    /// <summary>
    /// Distance at which it starts to make way, the metres that it goes for each such factor that is missing, and the fraction of them in 1/30 s.
    /// </summary>
    private const float ROOM = 1.2f, WAY = 1.8f, HURRY = .5f;

    /// <summary>
    /// Factor of the width of their rings that lies between the middles of two figures on the ground, and the same beside machines and leaders, who
    /// are larger than their ring.
    /// </summary>
    private const float RINGS_APART = 1.1f, LARGE_RINGS_APART = 1.35f;

    /// <summary>
    /// Who is nearer goes this fraction of the missing way in 1/30 s, as the other one may go too, and at most so many metres in a second, faster than
    /// anybody follows.
    /// </summary>
    private const float PARTING = .8f, FASTEST_PARTING = 8;

    /// <summary>The share of the room between rings that is left to others by somebody who pushes past them: nobody walks through a body.</summary>
    private const float PUSHING = .6f;

    private readonly List<(Unit Unit, FigureBody Body, float Least)> m_Others = [];
    private FigureBody m_Body;

    public void Look(List<Unit> near)
    {
        m_Body = FigureBody.Of(unit);
        m_Others.Clear();
        foreach (Unit other in near)
        {
            if (other is BuildingUnit || FigurePlaces.Ignores(unit, other) || FigurePlaces.GivesWay(other, unit))
                continue;
            FigureBody body = FigureBody.Of(other);
            if (m_Body.GetDistance(unit.GetDrawnPosition() - other.GetDrawnPosition(), body) < SIGHT)
                m_Others.Add((other, body, GetLeast(other)));
        }
    }

    /// <summary>Returns the metres that it makes way in this frame.</summary>
    /// <param name="speed">The most in a second, besides what keeps rings apart.</param>
    /// <param name="isInside">Whether it is in a building, where those around its goal would keep it if it left them all of their room.</param>
    /// <param name="heading">The direction in which nobody may hold it up: it goes round them. Shorter the more it can wait, down to zero.</param>
    /// <param name="room">The share of the usual way that it makes; 0 if it pushes past others.</param>
    public Vector3 GetStep(float speed, bool isInside, Vector3 heading, float room)
    {
        Vector3 step = Vector3.Zero, off = Vector3.Zero, place = unit.GetDrawnPosition();
        (float between, float parting) = room > 0 ? (1f, room) : (PUSHING, 1f);
        foreach ((Unit other, FigureBody body, float ring) in m_Others)
        {
            float least = ring * between;
            if (!other.Exists() || other.GetHealth().IsDead())
                continue;
            Vector3 apart = place - other.GetDrawnPosition();
            if (ROOM - m_Body.GetDistance(apart, body) is > 0 and var missing)
                step += GoRound(m_Body.GetWayOut(apart, body) * missing, apart, heading);
            apart.Y = 0;
            if (!isInside && apart.Length() is > 0 and var distance && distance < least)
                off += GoRound(apart * (least / distance - 1), apart, heading);
        }

        step *= WAY * Time.EaseInGame(HURRY) * room;
        float length = step.Length(), most = speed * Time.Step;
        Vector3 apartStep = off * (Time.EaseInGame(PARTING) * parting);
        return (length > most ? step * (most / length) : step) + Maths.MoveTowards(Vector3.Zero, apartStep, FASTEST_PARTING * Time.Step);
    }

    /// <summary>Turns the part of a way out that leads back to the side on which it already is.</summary>
    public static Vector3 GoRound(Vector3 way, Vector3 apart, Vector3 heading)
    {
        float back = MathF.Max(-Vector3.Dot(way, heading), 0);
        var side = new Vector3(heading.Z, 0, -heading.X);
        return way + heading * back + side * MathF.CopySign(back, Vector3.Dot(apart, side));
    }

    /// <summary>Returns the fewest metres between the middles of both, whatever their kind. In the air, there are no rings.</summary>
    private float GetLeast(Unit other)
    {
        if (unit.GetData().m_MoveType == MoveType.Air || other.GetData().m_MoveType == MoveType.Air)
            return 0;
        float apart = IsLarge(unit) || IsLarge(other) ? LARGE_RINGS_APART : RINGS_APART;
        return apart * (UnitUIBehaviour.GetRingSize(unit) + UnitUIBehaviour.GetRingSize(other)) / 2;
    }

    private static bool IsLarge(Unit one) => !BraskUtil.IsHuman(one) || (one.GetData() is SoldierData soldier && soldier.IsLeader());
}
