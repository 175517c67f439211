namespace Ironvale.Game;

/// <summary>
/// Puts its object on the far side of a spell's rim, as the player sees it: beside the middle, which the badge of a status takes, and where no building
/// stands or hides it.
/// </summary>
public sealed class FXAside : FXInterface
{
    /// <summary>Metres around a building, and metres behind it, in which it hides things.</summary>
    private const float WIDTH = .9f, BEHIND = 3.2f;
    private const int SAMPLES = 3;

    /// <summary>The rims of the widest spells are too far away from where they were cast.</summary>
    private const float FARTHEST = 7;

    /// <summary>The places to try, in degrees from the far side, and in radii: small spells may lie between buildings.</summary>
    private static readonly float[] s_Turns = [-36, 36, -60, 60, -84, 84], s_Distances = [1, 1.5f, 2];

    /// <summary>The rim's radius in metres, if the effect doesn't belong to a spell.</summary>
    public float m_Radius = 5;

    /// <summary>After its parents lie on the ground.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return;
        Vector3 away = Vector3.Normalize(camera.Transform.Forward with { Y = 0 });
        float distance = MathF.Min(owner is BaseSpell spell ? spell.GetFXExtents().X : m_Radius, FARTHEST);
        foreach (float farther in s_Distances)
        {
            foreach (float turn in s_Turns)
            {
                Vector3 place = FindPlace(turn, distance * farther);
                if (IsHidden(place, -away))
                    continue;
                Transform.Position = place;
                return;
            }
        }

        Transform.Position = FindPlace(s_Turns[0], distance);

        Vector3 FindPlace(float turn, float metres) =>
            Transform.Parent!.Position + Vector3.Transform(away, Maths.AngleAxis(turn, Vector3.UnitY)) * metres;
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
