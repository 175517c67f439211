namespace Ironvale.Game;

/// <summary>A spell whose projectiles come in over the corners of the screen.</summary>
public abstract class SkyShotSpell : BaseSpell, ISpellTargeting
{
    protected const int CORNERS = 4;

    public Template? m_ProjectilePrefab;
    public float t_AreaAtkDmg = 10;
    public float t_AreaAtkRadius = 5;

    /// <summary>The number of an <see cref="AttackProperties"/> flag.</summary>
    public int t_AreaAttackType;
    public float m_OffsetFromCamera = 5;
    public float m_DistanceBehindCamera = 5;
    public float m_MinSpawnHeight = 50;

    private static readonly Vector2[] s_ScreenCorners = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    public override Vector2 GetExtents() => new(t_AreaAtkRadius);

    public abstract List<Unit> GetTargets(Vector3 position);

    /// <summary>Without a camera, the shot comes from straight above.</summary>
    protected (Vector3 Position, Quaternion Rotation) GetSpawnPose(int corner)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return (Transform.Position with { Y = m_MinSpawnHeight }, Quaternion.Identity);

        Ray ray = camera.ViewportRay(s_ScreenCorners[corner]);
        Vector3 point = ray.Origin + ray.Direction * m_OffsetFromCamera - camera.Transform.Forward * (2 * m_DistanceBehindCamera);
        return (point with { Y = MathF.Max(m_MinSpawnHeight, point.Y) }, camera.Transform.Rotation);
    }

    protected AttackInfo CreateAttack(float damage)
    {
        var attack = new AttackInfo(damage);
        attack.AddAttackProperty((AttackProperties)t_AreaAttackType);
        return attack;
    }
}
