namespace Ironvale.Game;

/// <summary>
/// Lets who strikes by hand jump to their target before a blow, and back to their own place after it: figures are drawn larger than they are, and need
/// more room than there is around what they strike. Nobody jumps into a comrade.
/// </summary>
internal sealed class FigureLeap(Unit unit)
{
    /// <summary>The longest way, as a fraction of the figure's height.</summary>
    private const float FARTHEST = .9f;

    /// <summary>
    /// Seconds from the begin of a blow until the feet leave the ground, in the air, and on the ground after the hit. Blows land after .42 to .46 s.
    /// </summary>
    private const float WIND_UP = .13f, FLIGHT = .27f, STAY = .24f;

    /// <summary>Seconds after which it returns without a hit, as something has held it back.</summary>
    private const float PATIENCE = .9f;

    /// <summary>Metres, and the height of a jump as a share of its length. For shorter ways, <see cref="FigureStrike"/> throws the body far enough.</summary>
    private const float SHORTEST = .45f, HEIGHT = .28f;

    /// <summary>Shares of the way that are tried if others stand where it ends.</summary>
    private const float LEAST_SHARE = .5f, SHARE_STEP = .25f;

    /// <summary>Directions to each side of the straight one that are tried, and the angle between them.</summary>
    private const int TURNS = 3;
    private const float TURN = MathF.PI / 9;

    /// <summary>Where it lands, others are seen at least so many times as far away as they just don't touch, unless they already were nearer.</summary>
    private const float FREE = 1.1f;

    /// <summary>The same from the target. Who would cover it comes from another side.</summary>
    private const float CLEAR = .7f;

    private static readonly List<Unit> s_Near = [];

    private Unit? m_Target;

    /// <summary>Where the leap begins, from its own place, and where that was drawn in the frame before.</summary>
    private Vector3 m_From, m_Place;

    /// <summary>Doesn't move along with its own place, which would carry it into what it strikes. Null for its own place.</summary>
    private Vector3? m_Landing;
    private double m_Start, m_Return = double.PositiveInfinity;

    /// <summary>Metres from its own place.</summary>
    public Vector3 Shift { get; private set; }

    /// <summary>Where it lands, in metres from its own place.</summary>
    public Vector3 Goal => m_Landing is { } landing ? (landing - unit.GetDrawnPosition()) with { Y = 0 } : Vector3.Zero;

    /// <summary>Call it when a blow begins.</summary>
    public void Begin(Unit target)
    {
        Vector3 place = unit.GetDrawnPosition(), landing = FindLanding(target, place);
        (m_Target, m_Place) = (target, place);
        Jump(landing == place ? null : landing, WIND_UP);
        m_Return = Time.Now + PATIENCE;
    }

    /// <summary>Call it when the blow lands.</summary>
    public void OnHit() => m_Return = Time.Now + STAY;

    public void Update()
    {
        if (Time.Now >= m_Return || (m_Landing != null && (unit.IsMoving() || unit.GetHealth().IsDead())))
        {
            m_Return = double.PositiveInfinity;
            Jump(landing: null, delay: 0);
        }

        Advance();
        Vector3 goal = Goal;
        if (Shift == goal || Time.Now < m_Start)
            return;
        float share = Maths.Clamp01((float)(Time.Now - m_Start) / FLIGHT);
        Vector3 way = goal - m_From;
        Shift = share >= 1 ? goal : m_From + way * share + Vector3.UnitY * (4 * HEIGHT * way.Length() * share * (1 - share));
    }

    /// <summary>
    /// Its own place often gets nearer to the target meanwhile. It lands as much nearer, but only until the weapon touches. At a building, the members
    /// of a squad would get in each other's way.
    /// </summary>
    private void Advance()
    {
        Vector3 place = unit.GetDrawnPosition();
        if (m_Landing is { } landing && m_Target.Exists() && m_Target is not BuildingUnit && FigureReach.GetWay(unit, m_Target, landing) is var way && way != Vector3.Zero)
            m_Landing = landing + way * Maths.Clamp01(Vector3.Dot(place - m_Place, way) / way.LengthSquared());
        m_Place = place;
    }

    private void Jump(Vector3? landing, float delay) => (m_From, m_Landing, m_Start) = (Shift, landing, Time.Now + delay);

    /// <summary>Returns the place from which the weapon comes nearest to the target, without touching others.</summary>
    private Vector3 FindLanding(Unit target, Vector3 place)
    {
        Vector3 way = FigureReach.GetWay(unit, target, place);
        float least = way.Length();
        if (least < SHORTEST)
            return place;
        UnitManager.Get()?.GetUnitsNear(place, 3 * unit.GetDrawHeight(), s_Near);
        FigureBody body = FigureBody.Of(unit);
        float farthest = FARTHEST * unit.GetDrawHeight();
        Vector3 best = place, longest = Maths.MoveTowards(Vector3.Zero, way, farthest);
        for (int i = 0; i <= 2 * TURNS; i++)
        {
            float turn = (i % 2 == 0 ? -1 : 1) * ((i + 1) / 2) * TURN;
            var aside = Vector3.Transform(longest, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn));
            for (float share = 1; share >= LEAST_SHARE; share -= SHARE_STEP)
            {
                Vector3 landing = place + aside * share;
                float missing = FigureReach.GetWay(unit, target, landing).Length();
                if (missing >= least - SHORTEST || !IsFree(body, place, landing, target))
                    continue;
                (best, least) = (landing, missing);
                break;
            }
        }

        return best;
    }

    private bool IsFree(FigureBody body, Vector3 place, Vector3 landing, Unit target)
    {
        if (Shore.IsPointOnWater(landing) || PondBank.Contains(landing))
            return false;
        foreach (Unit other in s_Near)
        {
            if (FigurePlaces.Ignores(unit, other))
                continue;
            if (other is BuildingUnit building)
            {
                if (building != target && building.IsSolid && FigurePlaces.GetWalls(building).Contains(landing with { Y = building.GetGridPosition().Y }))
                    return false;
                continue;
            }

            FigureBody otherBody = FigureBody.Of(other);
            if (Meets(other.GetDrawnPosition() + other.GetLeap()) || Meets(other.GetDrawnGoal()))
                return false;

            bool Meets(Vector3 otherPlace) => body.GetDistance(landing - otherPlace, otherBody) is var distance
                && distance < (other == target ? CLEAR : FREE) && distance < body.GetDistance(place - otherPlace, otherBody);
        }

        return true;
    }
}
