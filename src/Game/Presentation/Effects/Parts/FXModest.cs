namespace Ironvale.Game;

/// <summary>
/// Holds back what happens all the time in a fight, so that what decides it stands out: hits and muzzles are small next to a blast or within a spell,
/// and several of the same kind at one place and time show only once. A target shows one hit at a time, or at each place if it is a building, unless a
/// heavier one follows. Where much goes on, hits are small as well, and so are all but one at a time on a building (<see cref="WallSpace"/>), but none
/// there is smaller than its strength calls for. No hit covers whoever it strikes.
/// </summary>
public sealed class FXModest : FXInterface
{
    /// <summary>For how long the mark of a hit keeps others away, and how many metres apart two on one building must be.</summary>
    private const float HIT_SECONDS = .2f, APART = 1.5f;

    /// <summary>The width of an ordinary building in metres. Hits are larger on wider ones, up to that factor.</summary>
    private const float ORDINARY = 4, LARGEST = 1.2f;

    /// <summary>How many others must be near in metres and seconds for a place to be crowded.</summary>
    private const int CROWD = 4;
    private const float CROWD_REACH = 7, CROWD_SECONDS = .5f;

    /// <summary>Whether it shows on the effect's owner, who was struck.</summary>
    public bool m_IsHit;

    public HitStrength m_Strength;

    /// <summary>How near in metres and seconds another one is the same to the eye.</summary>
    public float m_Reach = .7f, m_Seconds = .09f;

    /// <summary>Its size next to a blast or within a spell.</summary>
    public float m_HeldBack = .4f;

    /// <summary>Its size on buildings and vehicles, where it hides no face, and where it has to show beside the shot that came.</summary>
    public float m_OnMachines = 1.4f;

    /// <summary>
    /// How wide a hit may be, as a share of what its target measures on the screen, so that the target shows beside it. People are so small that one
    /// couldn't tell what strikes them otherwise.
    /// </summary>
    private const float MOST_OF_TARGET = .5f, MOST_OF_PERSON = .7f;

    /// <summary>The size of those that struck only the ground, which matter less than any other.</summary>
    private const float MISS = .6f;

    /// <summary>How many metres wide the marks of hits are at a size of 1.</summary>
    private const float MARK_WIDTH = 1.8f;

    private static readonly (double Time, Vector3 Place, string Kind, EngineObject? Target, float Size)[] s_Latest =
        new (double, Vector3, string, EngineObject?, float)[32];

    private static int s_Next;

    private Vector3 m_Scale;

    static FXModest() => Host.OnReset(static () => Array.Clear(s_Latest));

    public override void OnInitialize() => m_Scale = Transform.LocalScale;

    protected override void OnPlay(EngineObject? owner)
    {
        Vector3 place = Transform.Position;
        string kind = Transform.Parent!.Name;
        EngineObject? target = m_IsHit ? owner : null;
        float size = Transform.Parent.LossyScale.X * m_Scale.X;
        Object.Active = !IsRepeated(place, kind, target, size);
        if (!Object.Active)
            return;
        s_Latest[s_Next++ % s_Latest.Length] = (Time.Now, place, kind, target, size);
        bool isBeside = FXBlast.Outshines(place) || FXGround.Covers(place) || IsAside(target, place);
        float factor = (isBeside ? m_HeldBack : 1)
            * (target is Unit unit && !BraskUtil.IsHuman(unit) ? m_OnMachines : 1)
            * (target is BuildingUnit wide ? Math.Clamp(wide.GetDimensions().X / ORDINARY, 1, LARGEST) : 1);
        if (m_IsHit && target is not Unit)
            factor *= MISS;
        factor = MathF.Min(factor, MostOf(target) / size);
        if (target is BuildingUnit building)
            factor = MathF.Max(factor * WallSpace.Admit(building, size), m_Strength.GetLeastWidth(place) / (MARK_WIDTH * size));
        Transform.LocalScale = m_Scale * factor;
    }

    private static float MostOf(EngineObject? target) => target is Unit unit
        ? (BraskUtil.IsHuman(unit) ? MOST_OF_PERSON : MOST_OF_TARGET) * MathF.Sqrt(unit.GetDrawHeight() * unit.GetDrawWidth()) / MARK_WIDTH
        : float.PositiveInfinity;

    /// <summary>Whether it struck somebody or a building that few fight, in the midst of others' fights.</summary>
    private static bool IsAside(EngineObject? target, Vector3 place) =>
        target is Unit unit && !TargetMark.IsOn(unit) && s_Latest.Count(other => IsNear(other.Time, other.Place, place)) > CROWD;

    private static bool IsNear(double time, Vector3 other, Vector3 place) =>
        Time.Now - time is >= 0 and < CROWD_SECONDS && Vector3.DistanceSquared(other, place) < CROWD_REACH * CROWD_REACH;

    private bool IsRepeated(Vector3 place, string kind, EngineObject? target, float size)
    {
        foreach ((double time, Vector3 other, string otherKind, EngineObject? otherTarget, float otherSize) in s_Latest)
        {
            double age = Time.Now - time;
            bool isThere = age < m_Seconds && otherKind == kind && Vector3.DistanceSquared(place, other) < m_Reach * m_Reach;
            bool isOnTarget = age < HIT_SECONDS && target != null && ReferenceEquals(target, otherTarget)
                && (target is not BuildingUnit || Vector3.DistanceSquared(place, other) < APART * APART);
            if (age >= 0 && (isThere || isOnTarget) && otherSize >= size)
                return true;
        }

        return false;
    }
}
