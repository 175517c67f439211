namespace Ironvale.Game;

/// <summary>Shows where something is hit.</summary>
internal static class HitEffects
{
    /// <summary>The share of a building's width over which the hits of shots are drawn, so that they don't pile up on one spot.</summary>
    private const float SPREAD = .4f;

    public static void Show(Template? effect, Vector3 position, Quaternion rotation, Unit? taker) =>
        FXManager.Spawn(effect, position, rotation, parent: null, autoLifetime: true, taker);

    /// <summary>Returns how far beside its aim a shot is drawn to hit.</summary>
    public static Vector3 GetSpread(Projectile shot, Unit? taker)
    {
        const float GOLDEN = .618f;
        float share = taker is BuildingUnit ? (shot.Id & 255) * GOLDEN % 1 - .5f : 0;
        return share == 0 ? Vector3.Zero : shot.Transform.Right * (share * SPREAD * taker!.GetData().m_GridSize);
    }
}
