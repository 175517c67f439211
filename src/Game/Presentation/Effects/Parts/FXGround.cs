namespace Ironvale.Game;

/// <summary>
/// The light and the rim of a round place on the ground. Where several lie upon each other, only the latest shows. Those that last return after it.
/// It is strong when the spell is cast, and then calmer than those who fight there, above all while the spell has nobody to reach.
/// </summary>
public sealed class FXGround : FXInterface
{
    /// <summary>Radii of the larger one between the middles of two that both show.</summary>
    private const float APART = 1.4f;

    /// <summary>For how many seconds all of it shows, and how often it looks for those whom the spell reaches.</summary>
    private const float CAST_SECONDS = .5f, LOOK_SECONDS = .25f;

    /// <summary>How much of it is left after that, and while there is nobody. Its rim fades later than the rest.</summary>
    private const float CALM = .52f, IDLE = .25f;

    /// <summary>How soon it changes.</summary>
    private const float EASE = .14f;

    /// <summary>Those that show, and those that last but are hidden by a later one.</summary>
    private static readonly List<FXGround> s_Shown = [], s_Covered = [];

    private List<ParticleSystem> m_Particles = [];
    private double m_Start, m_NextLook;
    private EngineObject? m_Owner;
    private float m_Left, m_Goal;

    static FXGround() => Host.OnReset(static () =>
    {
        s_Shown.Clear();
        s_Covered.Clear();
    });

    /// <summary>After its size is known.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    private SpellPlace Place => new(Transform.Position, Transform.LossyScale.X);

    /// <summary>Returns the place that the unit stands on, if there is any.</summary>
    internal static SpellPlace? FindPlace(Unit unit) => FindPlace(s_Shown, unit) ?? FindPlace(s_Covered, unit);

    /// <summary>Whether a place lies within a spell that shows, beside which other effects have to be small and few.</summary>
    internal static bool Covers(Vector3 place)
    {
        foreach (FXGround ground in s_Shown)
        {
            float radius = ground.Transform.LossyScale.X;
            if (((ground.Transform.Position - place) with { Y = 0 }).LengthSquared() < radius * radius)
                return true;
        }

        return false;
    }

    public override void OnInitialize() => m_Particles = Object.GetAllBelow<ParticleSystem>(inactive: true);

    protected override void OnPlay(EngineObject? owner)
    {
        s_Covered.Remove(this);
        s_Shown.Remove(this);
        Object.Active = true;
        m_Start = Time.Now;
        m_NextLook = m_Start + CAST_SECONDS;
        m_Owner = owner;
        m_Goal = 1;
        Show(1);
        for (int i = s_Shown.Count - 1; i >= 0; i--)
        {
            if (s_Shown[i].m_Start < m_Start && Overlaps(s_Shown[i]))
                Cover(s_Shown[i]);
        }

        s_Shown.Add(this);
    }

    protected override void OnStop(bool kill) => s_Covered.Remove(this);

    protected override void EachFrame()
    {
        if (!m_Particles.Exists(static particles => particles.Alive))
        {
            End();
            return;
        }

        if (Time.Now >= m_NextLook)
        {
            m_NextLook = Time.Now + LOOK_SECONDS;
            m_Goal = m_Owner.Exists() && m_Owner is ISpellTargeting spell && !spell.GetTargets(Transform.Position).Exists(Place.Reaches) ? IDLE : CALM;
        }

        Show(float.Lerp(m_Left, m_Goal, Time.EaseInGame(EASE)));
    }

    protected override void WhenDisabled() => End();

    protected override void WhenDestroyed() => s_Covered.Remove(this);

    private static SpellPlace? FindPlace(List<FXGround> grounds, Unit unit)
    {
        foreach (FXGround ground in grounds)
        {
            if (ground.Place.Reaches(unit))
                return ground.Place;
        }

        return null;
    }

    private static void Cover(FXGround other)
    {
        s_Shown.Remove(other);
        if (other.m_Particles.Exists(static particles => particles.Main.Loop && particles.Emitting))
            s_Covered.Add(other);
        other.Object.Active = false;
    }

    private void Show(float left)
    {
        m_Left = left;
        foreach (ParticleSystem particles in m_Particles)
            particles.Recolour(particles.Main.Color.WithAlpha(left));
    }

    private void End()
    {
        if (!s_Shown.Remove(this))
            return;
        for (int i = s_Covered.Count - 1; i >= 0; i--)
        {
            FXGround covered = s_Covered[i];
            if (s_Shown.Exists(covered.Overlaps))
                continue;
            s_Covered.RemoveAt(i);
            s_Shown.Add(covered);
            covered.Object.Active = true;
        }
    }

    /// <summary>Those that only touch can both be told apart.</summary>
    private bool Overlaps(FXGround other) => Vector3.Distance(Transform.Position, other.Transform.Position)
        < MathF.Max(Transform.LossyScale.X, other.Transform.LossyScale.X) * APART;
}
