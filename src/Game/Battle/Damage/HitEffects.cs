namespace Ironvale.Game;

/// <summary>Shows where something is hit.</summary>
internal static class HitEffects
{
    /// <summary>Effects are made for people and small buildings; this is what each cell beyond adds to their size.</summary>
    private const float GROWTH_PER_CELL = .12f;
    private const int SMALL = 2;

    public static void Show(Template? effect, Vector3 position, Quaternion rotation, Unit? taker)
    {
        FXInstance? shown = FXManager.Spawn(effect, position, rotation, parent: null, autoLifetime: true, taker);
        if (taker is BuildingUnit)
            shown?.GetTransform().LocalScale *= 1 + Math.Max(taker.GetData().m_GridSize - SMALL, 0) * GROWTH_PER_CELL;
    }
}
