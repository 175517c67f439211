namespace Ironvale.Game;

/// <summary>Turns its object around the middle of the effect, from its own place on, until no building stands there or hides it from the player.</summary>
public sealed class FXAside : FXInterface
{
    /// <summary>Metres around a building, and metres behind it, in which it hides things.</summary>
    private const float WIDTH = .9f, BEHIND = 3.2f;
    private const int SAMPLES = 3;

    private static readonly float[] s_Turns = [0, 35, -35, 70, -70, 105, -105];

    private Vector3 m_Place;

    /// <summary>After its parents lie on the ground.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize() => m_Place = Transform.LocalPosition;

    protected override void OnPlay(EngineObject? owner)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return;
        Vector3 towardsPlayer = -Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        foreach (float turn in s_Turns)
        {
            Transform.LocalPosition = Vector3.Transform(m_Place, Maths.AngleAxis(turn, Vector3.UnitY));
            if (!IsHidden(Transform.Position, towardsPlayer))
                return;
        }

        Transform.LocalPosition = m_Place;
    }

    private static bool IsHidden(Vector3 place, Vector3 towardsPlayer)
    {
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
        {
            if (building.GetHealth().IsDead())
                continue;
            float reach = building.GetHitBoxRadius() + WIDTH;
            for (int i = 0; i <= SAMPLES; i++)
            {
                Vector3 before = place + towardsPlayer * (BEHIND * i / SAMPLES) - building.GetPosition();
                if ((before with { Y = 0 }).LengthSquared() < reach * reach)
                    return true;
            }
        }

        return false;
    }
}
