using Ironvale.Game.Core;
using Ironvale.Game.UI;

namespace Ironvale.Bench.Battle;

/// <summary>
/// Finds how lively a still picture of a battle looks: of those who attack somebody, how many have a shot in the air or have struck so lately that
/// the hit still shows.
/// </summary>
internal sealed class DeedMeter : Behaviour
{
    /// <summary>Not a multiple of any weapon's pause.</summary>
    private const double SECONDS_BETWEEN_LOOKS = .73;

    /// <summary>What shows near a target that was hit longer ago belongs to others.</summary>
    private const double RECENT = 1.2;

    /// <summary>Metres around a target within which its hits show.</summary>
    private const float NEAR = 1.5f;

    /// <summary>Square metres of particles that one notices without looking for them.</summary>
    private const float NOTABLE = 1;

    /// <summary>When each unit last struck whom.</summary>
    private readonly Dictionary<Unit, (double Time, Unit Taker)> m_Hits = [];
    private double m_NextLook;

    public Figures Total { get; private set; } = new(0, 0, 0, 0, 0, 0);

    /// <summary>After the figures have been placed.</summary>
    public override int Order => 1000;

    protected override void WhenCreated() => HitManager.OnHit += hit =>
    {
        if (hit.giver is { } giver && hit.taker is { } taker)
            m_Hits[giver] = (Time.Now, taker);
    };

    protected override void AfterFrame()
    {
        if (Time.Now < m_NextLook || !BattleTimer.IsBattleStarted())
            return;
        m_NextLook = Time.Now + SECONDS_BETWEEN_LOOKS;
        Unit[] fighting = [.. UnitManager.Get()!.GetUnitList().OfType<Unit>().Where(IsFighting)];
        if (fighting.Length == 0)
            return;
        HashSet<Unit?> shooting = [.. World.All<Projectile>().Select(static shot => shot.GetGiver())];
        Vector3[] marks = [.. FindMarks()];
        int seen = fighting.Count(unit => shooting.Contains(unit) || ShowsHit(unit, marks));
        BuildingUnit[] struck = [.. m_Hits.Values.Where(IsRecent).Select(static hit => hit.Taker).OfType<BuildingUnit>().Distinct()];
        Total += new Figures(fighting.Length, seen, 1, seen == 0 ? 1 : 0, struck.Length, struck.Count(building => IsMarked(building, marks)));
    }

    private static bool IsFighting(Unit unit) => unit.Exists() && !unit.GetHealth().IsDead()
        && unit.GetCurrentAction() is BaseAttackAction2 attack && attack.GetTarget() is { } target && !target.GetHealth().IsDead();

    /// <summary>Returns the places of all hits that are still large enough.</summary>
    private static IEnumerable<Vector3> FindMarks()
    {
        foreach (int id in FXManager.Get().GetIDs())
        {
            FXManager.Get().GetDebugItems(id, out string? name, out RefList<FXInstance>? instances);
            if (name?.EndsWith("Hit") != true && name?.EndsWith("Blow") != true && name != "FX_Slash" && name?.EndsWith("Spray") != true)
                continue;
            foreach (FXInstance? one in instances!)
            {
                if (one!.IsValid() && one.IsActive() && one.GetTransform().Object.GetAllBelow<ParticleSystem>().Sum(MeasureArea) > NOTABLE)
                    yield return one.GetTransform().Position;
            }
        }
    }

    private static float MeasureArea(ParticleSystem part)
    {
        float size = part.Main.Size.At(0, .5f) * part.Transform.LossyScale.X;
        return part.Count * size * size;
    }

    private bool ShowsHit(Unit unit, Vector3[] marks) =>
        m_Hits.TryGetValue(unit, out (double Time, Unit Taker) last) && IsRecent(last) && IsMarked(last.Taker, marks);

    private static bool IsRecent((double Time, Unit Taker) hit) => Time.Now - hit.Time < RECENT && hit.Taker.Exists();

    private static bool IsMarked(Unit taker, Vector3[] marks) =>
        marks.Any(mark => Game.Core.Util.DistanceXZ(mark, taker.GetPosition()) < taker.GetHitBoxRadius() + NEAR);

    /// <param name="Fighting">Units, at all looks together.</param>
    /// <param name="Seen">Those of them whose deed showed.</param>
    /// <param name="Looks">Looks at which anybody fought.</param>
    /// <param name="Pauses">Looks at which nothing showed.</param>
    /// <param name="Struck">Buildings that have just been hit.</param>
    /// <param name="Marked">Those of them that still show it.</param>
    internal sealed record Figures(int Fighting, int Seen, int Looks, int Pauses, int Struck, int Marked)
    {
        public static Figures operator +(Figures one, Figures other) =>
            new(one.Fighting + other.Fighting, one.Seen + other.Seen, one.Looks + other.Looks, one.Pauses + other.Pauses, one.Struck + other.Struck,
                one.Marked + other.Marked);

        public override string ToString() =>
            $"deeds of {(float)Seen / Math.Max(Fighting, 1):P0} of {Fighting} show, nothing at {(float)Pauses / Math.Max(Looks, 1):P0} of the moments; "
            + $"{(float)Marked / Math.Max(Struck, 1):P0} of {Struck} buildings under attack show it";
    }
}
