namespace Ironvale.Game;

/// <summary>
/// Shows one status marker above a unit at a time: a lasting one rather than one that ends by itself, and otherwise the newest; older ones
/// return when it has ended. Neighbours show common news only once, but each unit its own lasting marker.
/// </summary>
public sealed class FXOverheadBehaviour : Behaviour
{
    /// <summary>A status that comes back within this time, such as with each blow, isn't news.</summary>
    private const float SECONDS_KNOWN = 6;

    /// <summary>Metres around a marker, and seconds, in which the same news isn't shown again.</summary>
    private const float NEIGHBOURHOOD = 16, SECONDS_BETWEEN_NEIGHBOURS = 4;

    /// <summary>Metres on the screen between the top of the unit and the middle of the sign.</summary>
    private const float LIFT = .7f;

    private static readonly Vector3 s_OutOfSight = new(0, 100, 0);

    /// <summary>Newest last.</summary>
    private readonly List<(FXInstance Effect, bool Lasts)> m_FX = [];
    private Unit m_Unit = null!;
    private Template? m_Known;
    private double m_Forgotten;

    /// <summary>Returns the middle of the marker: beside the unit's bar, or else right above the unit.</summary>
    public static Vector3 GetPlace(Unit unit) => Camera.Main is not { } camera ? unit.GetTop()
        : unit.Get<UnitUIBehaviour>()?.FindSignPlace(camera)
            ?? unit.GetTop(unit.GetDrawScale()) + unit.GetDrawShift() + camera.Transform.Up * LIFT;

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

    protected override void WhenCreated() => m_Unit = Get<Unit>()!;

    protected override void EachFrame()
    {
        CleanStack();
        int shown = FindShown();
        for (int i = 0; i < m_FX.Count; i++)
            m_FX[i].Effect.GetTransform().Position = i == shown ? GetPlace(m_Unit) : s_OutOfSight;
    }

    private static FXOverheadBehaviour On(SceneObject unit)
    {
        FXOverheadBehaviour overhead = unit.Get<FXOverheadBehaviour>() ?? unit.Add<FXOverheadBehaviour>();
        overhead.CleanStack();
        return overhead;
    }

    private FXInstance? Spawn(Template? prefab, bool lasts)
    {
        FXInstance? marker = FXManager.Spawn(prefab, GetPlace(m_Unit), Quaternion.Identity, m_Unit.GetRootTransform(), autoLifetime: !lasts);
        if (marker == null)
            return null;
        m_FX.Add((marker, lasts));
        EachFrame();
        return marker;
    }

    /// <summary>A spell often reaches a whole row of buildings at once.</summary>
    private bool IsNewsAround(Template? news)
    {
        if (news == null || UnitManager.Get()?.Memory.LatestNews is not { } latestNews)
            return false;
        Vector3 place = m_Unit.GetPosition();
        if (latestNews.TryGetValue(news, out (Vector3 Place, double Time) latest)
            && Time.Now - latest.Time is >= 0 and < SECONDS_BETWEEN_NEIGHBOURS && Vector3.Distance(latest.Place, place) < NEIGHBOURHOOD)
        {
            return false;
        }

        latestNews[news] = (place, Time.Now);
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
