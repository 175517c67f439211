namespace Ironvale.Game;

/// <summary>Shows one status marker above a unit at a time; older ones return when the newer ones have ended.</summary>
public sealed class FXOverheadBehaviour : Behaviour
{
    private const float TEMPORARY_RISE = 1.5f;

    private static readonly Vector3 s_OutOfSight = new(0, 100, 0);

    /// <summary>Newest last.</summary>
    private readonly List<FXInstance> m_FX = [];
    private Unit m_Unit = null!;

    private Vector3 Top => m_Unit.GetTop(m_Unit.GetDrawScale()) + m_Unit.GetDrawShift();

    /// <summary>Spawns a marker that stays until it is stopped.</summary>
    public static FXInstance? SpawnPersistant(SceneObject unit, Template? prefab)
    {
        FXOverheadBehaviour overhead = On(unit);
        foreach (FXInstance older in overhead.m_FX)
            older.GetTransform().Position = s_OutOfSight;
        FXInstance? marker = overhead.Spawn(prefab, 0, autoLifetime: false);
        if (marker != null)
            overhead.m_FX.Add(marker);
        return marker;
    }

    /// <summary>Spawns a marker that ends by itself, above a persistent one if there is any.</summary>
    public static FXInstance? SpawnTemp(SceneObject unit, Template? prefab)
    {
        FXOverheadBehaviour overhead = On(unit);
        return overhead.Spawn(prefab, overhead.m_FX.Count > 0 ? TEMPORARY_RISE : 0, autoLifetime: true);
    }

    protected override void WhenCreated() => m_Unit = Get<Unit>()!;

    protected override void EachFrame()
    {
        CleanStack();
        if (m_FX.Count > 0)
            m_FX[^1].GetTransform().Position = Top;
    }

    private static FXOverheadBehaviour On(SceneObject unit)
    {
        FXOverheadBehaviour overhead = unit.Get<FXOverheadBehaviour>() ?? unit.Add<FXOverheadBehaviour>();
        overhead.CleanStack();
        return overhead;
    }

    private FXInstance? Spawn(Template? prefab, float rise, bool autoLifetime) =>
        FXManager.Spawn(prefab, Top + Vector3.UnitY * rise, Quaternion.Identity, m_Unit.GetRootTransform(), autoLifetime);

    /// <summary>Drops ended markers at any depth: the pool may already have given them to another unit.</summary>
    private void CleanStack()
    {
        for (int i = m_FX.Count - 1; i >= 0; i--)
        {
            if (!m_FX[i].IsValid() || !m_FX[i].IsActive() || m_FX[i].GetTransform().Parent != m_Unit.GetRootTransform())
                m_FX.RemoveAt(i);
        }
    }
}
