namespace Ironvale.Game;

/// <summary>
/// Shows one status marker above a unit at a time: a lasting one rather than one that ends by itself, and otherwise the newest; older ones
/// return when it has ended. Neighbours show common news only once, but each unit its own lasting marker.
/// </summary>
public sealed class FXOverheadBehaviour : Behaviour
{
    /// <summary>A status that comes back within this time, such as with each blow, isn't news.</summary>
    private const float SECONDS_KNOWN = 6;

    /// <summary>Metres around a marker, and seconds, in which the same news isn't shown again, except above somebody who matters more.</summary>
    private const float NEIGHBOURHOOD = 16, SECONDS_BETWEEN_NEIGHBOURS = 4;

    /// <summary>Metres on the screen between the top of the unit and the middle of the sign.</summary>
    private const float LIFT = .7f;

    /// <summary>The fraction of the way between both places of the sign that it covers in 1/30 s, as the bar comes and goes.</summary>
    private const float SPEED = .25f;

    private static readonly Vector3 s_OutOfSight = new(0, 100, 0);

    /// <summary>Newest last.</summary>
    private readonly List<(FXInstance Effect, bool Lasts)> m_FX = [];
    private Unit m_Unit = null!;
    private UnitUIBehaviour? m_Bar;

    /// <summary>From the place above the unit towards the one beside its bar.</summary>
    private Vector3 m_Aside;

    private Template? m_Known;
    private double m_Forgotten;

    /// <summary>The middle of the newest marker from the unit's root: beside the unit's bar, or else right above the unit.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Null while an older marker is shown in its place.</summary>
    public FXInstance? Newest => m_FX.Count > 0 && FindShown() == m_FX.Count - 1 ? m_FX[^1].Effect : null;

    /// <summary>After the unit has turned, which takes its markers along.</summary>
    public override int Order => 250;

    /// <summary>Spawns a marker that stays until it is stopped.</summary>
    public static FXInstance? SpawnPersistant(SceneObject unit, Template? prefab) => On(unit).Spawn(prefab, lasts: true);

    /// <summary>Spawns a marker that ends by itself.</summary>
    public static FXInstance? SpawnTemp(SceneObject unit, Template? prefab)
    {
        FXOverheadBehaviour overhead = On(unit);
        bool isKnown = overhead.m_Known == prefab && Time.Now < overhead.m_Forgotten;
        (overhead.m_Known, overhead.m_Forgotten) = (prefab, Time.Now + SECONDS_KNOWN);
        return isKnown || !overhead.IsNewsAround(prefab) ? null : overhead.Spawn(prefab, lasts: false);
    }

    protected override void WhenCreated()
    {
        m_Unit = Get<Unit>()!;
        m_Bar = Get<UnitUIBehaviour>();
    }

    protected override void AfterFrame()
    {
        CleanStack();
        if (m_FX.Count == 0)
            return;
        m_Bar?.KeepSignRoom();
        Follow(Time.Ease(SPEED));
        int shown = FindShown();
        for (int i = 0; i < m_FX.Count; i++)
            m_FX[i].Effect.GetTransform().Position = i == shown ? m_Unit.GetRootPosition() + Offset : s_OutOfSight;
    }

    /// <param name="share">How much of the way to its place the marker covers.</param>
    private void Follow(float share)
    {
        Camera? camera = Camera.Main;
        Vector3 above = m_Unit.GetTop(m_Unit.GetDrawScale()) + m_Unit.GetDrawShift() + Vector3.UnitY * UnitUIBehaviour.GetRoof(m_Unit);
        if (camera != null)
            above += camera.Transform.Up * LIFT;
        Vector3 aside = camera != null && m_Bar?.FindSignPlace(camera) is { } beside ? beside - above : Vector3.Zero;
        m_Aside += (aside - m_Aside) * share;
        Offset = above + m_Aside - m_Unit.GetRootPosition();
    }

    private static FXOverheadBehaviour On(SceneObject unit)
    {
        FXOverheadBehaviour overhead = unit.Get<FXOverheadBehaviour>() ?? unit.Add<FXOverheadBehaviour>();
        overhead.CleanStack();
        return overhead;
    }

    private FXInstance? Spawn(Template? prefab, bool lasts)
    {
        if (m_FX.Count == 0)
            Follow(1);
        FXInstance? marker = FXManager.Spawn(
            prefab, m_Unit.GetRootPosition() + Offset, Quaternion.Identity, m_Unit.GetRootTransform(), autoLifetime: !lasts, m_Unit);
        if (marker == null)
            return null;
        m_FX.Add((marker, lasts));
        AfterFrame();
        return marker;
    }

    /// <summary>A spell often reaches a whole row of buildings at once.</summary>
    private bool IsNewsAround(Template? news)
    {
        if (news == null || UnitManager.Get()?.Memory.LatestNews is not { } latestNews)
            return false;
        Vector3 place = m_Unit.GetPosition();
        float rank = FXBadge.GetRank(m_Unit);
        if (latestNews.TryGetValue(news, out (Vector3 Place, double Time, float Rank) latest) && rank <= latest.Rank
            && Time.Now - latest.Time is >= 0 and < SECONDS_BETWEEN_NEIGHBOURS && Vector3.Distance(latest.Place, place) < NEIGHBOURHOOD)
        {
            return false;
        }

        latestNews[news] = (place, Time.Now, rank);
        return true;
    }

    /// <summary>Returns -1 if there is none.</summary>
    private int FindShown()
    {
        int lasting = m_FX.FindLastIndex(static marker => marker.Lasts);
        return lasting >= 0 ? lasting : m_FX.Count - 1;
    }

    /// <summary>Drops ended markers at any depth: the pool may already have given them to another unit.</summary>
    private void CleanStack()
    {
        for (int i = m_FX.Count - 1; i >= 0; i--)
        {
            FXInstance effect = m_FX[i].Effect;
            if (!effect.IsValid() || !effect.IsActive() || effect.GetTransform().Parent != m_Unit.GetRootTransform())
                m_FX.RemoveAt(i);
        }
    }
}
