/*
 * Turns a screen corner into a start pose for a projectile and builds the attack it carries, while
 * subclasses choose the targets and do the spawning. The pose is worked out from the usual view at
 * the spell's own position.
 */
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

    /// <summary>
    /// GetSpawnPose indexes this by corner, so it must hold CORNERS entries.
    /// </summary>
    private static readonly Vector2[] s_ScreenCorners = [new(0, 0), new(1, 0), new(0, 1), new(1, 1)];

    public override Vector2 GetExtents() => new(t_AreaAtkRadius);

    public abstract List<Unit> GetTargets(Vector3 position);

    protected (Vector3 Position, Quaternion Rotation) GetSpawnPose(int corner)
    {
        Vector3 eye = UsualView.GetEye(Transform.Position);
        Vector3 way = Vector3.Normalize(UsualView.GetCorner(Transform.Position, s_ScreenCorners[corner]) - eye);
        // Goes from the eye towards the corner, then back against the view by twice
        // m_DistanceBehindCamera, which is 10 with the default 5.
        Vector3 point = eye + way * m_OffsetFromCamera - UsualView.Forward * (2 * m_DistanceBehindCamera);
        // With the default minimum, a point at height 32 is lifted to 50 and one at 60 stays.
        return (point with { Y = MathF.Max(m_MinSpawnHeight, point.Y) }, Maths.Look(UsualView.Forward, Vector3.UnitY));
    }

    protected AttackInfo CreateAttack(float damage)
    {
        var attack = new AttackInfo(damage);
        attack.AddAttackProperty((AttackProperties)t_AreaAttackType);
        return attack;
    }
}
