/*
 * Aims a building's turret at the nearest raider or defender of the other side and fires once it
 * points there. The joint added in WhenStarted does the turning; EachFrame only gives it a target
 * or releases it, then asks the base class to strike.
 */
namespace Ironvale.Game.Developer;

/// <summary>A building that turns its weapon towards nearby enemies and fires.</summary>
internal sealed class Gunner : Combatant
{
    private const float TURN = 120, AIMED = 8;

    private JointLookAtBehaviour? m_Turret;

    /// <summary>Buildings are never attacked on the stage.</summary>
    public override bool IsTargetable => false;

    protected override void WhenStarted()
    {
        // Without this bone m_Turret stays null, and the building fires without aiming.
        if (Transform.FindDeep("bn_turret01") is not { } turret)
            return;
        m_Turret = turret.Object.Add<JointLookAtBehaviour>();
        m_Turret.m_Speed = TURN;
        m_Turret.m_Pitch = 0;
        m_Turret.m_Roll = 0;
    }

    protected override void EachFrame()
    {
        Look(Range);
        if (Target is not { } target)
        {
            m_Turret?.DisableLookAt();
            return;
        }

        m_Turret?.LookAtTarget(target.Transform);
        if (m_Turret == null || IsAimedAt(target.Transform.Position))
            Strike();
    }

    private bool IsAimedAt(Vector3 place)
    {
        Transform turret = m_Turret!.Transform;
        Vector3 way = (place - turret.Position) with { Y = 0 }, barrel = turret.Forward with { Y = 0 };
        // Compares directions on the ground only: the dot product of unit vectors exceeds cos 8°,
        // about 0.99, when the barrel is less than 8° off.
        return Vector3.Dot(Vector3.Normalize(way), Vector3.Normalize(barrel)) > MathF.Cos(float.DegreesToRadians(AIMED));
    }
}
