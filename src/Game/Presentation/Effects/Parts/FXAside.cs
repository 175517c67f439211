using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Puts its object on the far side of a spell's rim, as the player sees it, where no building or ruin hides it and it hides nobody. It is smaller
/// if it comes down before somebody, and hides while somebody is where it stands.
/// </summary>
public sealed class FXAside : FXInterface
{
    /// <summary>Metres around a building, and metres behind it and behind its ruin, in which it hides things.</summary>
    private const float WIDTH = .9f, BEHIND = 3.2f, BEHIND_RUIN = 1;

    private const int SAMPLES = 3;

    /// <summary>The rims of the widest spells are too far away from where they were cast.</summary>
    private const float FARTHEST = 7;

    /// <summary>What is worse about a place: a building or a ruin before it, somebody behind it, and each further radius from the middle.</summary>
    private const float BUILDING = 10, RUIN = 1.5f, FIGURE = 2, FAR = 3;

    /// <summary>Seconds until it is as small as it stays, and how large it is until then if it hides somebody.</summary>
    private const float LANDING = .7f, MODEST = .5f;

    /// <summary>Metres that it takes on the screen while it is large, and when it is small.</summary>
    private const float LARGE = 4, SMALL = 1.8f;

    /// <summary>The fraction of the way to its new size that it covers in 1/30 s.</summary>
    private const float SPEED = .3f;

    /// <summary>The places to try, in degrees from the far side, and in radii: small spells may lie between buildings.</summary>
    private static readonly float[] s_Turns = [-36, 36, -60, 60, -84, 84], s_Distances = [1, 1.5f, 2];

    /// <summary>The rim's radius in metres, if the effect doesn't belong to a spell.</summary>
    public float m_Radius = 5;

    private float m_Size;
    private double m_Landed;

    /// <summary>After its parents lie on the ground.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    protected override void OnPlay(EngineObject? owner)
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return;
        Vector3 away = Vector3.Normalize(camera.Transform.Forward with { Y = 0 }), middle = Transform.Parent!.Position;
        float radius = MathF.Min(owner is BaseSpell spell ? spell.GetFXExtents().X : m_Radius, FARTHEST), least = float.PositiveInfinity;
        foreach (float distance in s_Distances)
        {
            foreach (float turn in s_Turns)
            {
                Vector3 place = middle + Vector3.Transform(away, Maths.AngleAxis(turn, Vector3.UnitY)) * (distance * radius);
                float loss = (distance - 1) * FAR + (IsBeforeFigure(place, LARGE, camera) ? FIGURE : 0) + FindCover(place, -away);
                if (loss >= least)
                    continue;
                least = loss;
                Transform.Position = place;
            }
        }

        m_Landed = Time.Now + LANDING;
        m_Size = FindSize(camera);
        Transform.LocalScale = new Vector3(m_Size);
    }

    protected override void EachFrame()
    {
        if (BraskUtil.GetMainCamera() is not { } camera)
            return;
        m_Size += (FindSize(camera) - m_Size) * Time.Ease(SPEED);
        Transform.LocalScale = new Vector3(m_Size);
    }

    private float FindSize(Camera camera)
    {
        bool isLanding = Time.Now < m_Landed;
        return !IsBeforeFigure(Transform.Position, isLanding ? LARGE : SMALL, camera) ? 1 : isLanding ? MODEST : 0;
    }

    private static bool IsBeforeFigure(Vector3 place, float size, Camera camera)
    {
        Vector3 aside = camera.Transform.Right * (size / 2);
        Vector3 low = camera.ToScreen(place - aside), high = camera.ToScreen(place + aside + camera.Transform.Up * size);
        return MarkObstacles.IsOnFigure(new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y));
    }

    private static float FindCover(Vector3 place, Vector3 towardsPlayer)
    {
        float cover = 0;
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
        {
            bool isRuin = building.GetHealth().IsDead();
            float reach = building.GetHitBoxRadius() + WIDTH, behind = isRuin ? BEHIND_RUIN : BEHIND;
            for (int i = 0; i <= SAMPLES; i++)
            {
                Vector3 before = place + towardsPlayer * (behind * i / SAMPLES) - building.GetPosition();
                if ((before with { Y = 0 }).LengthSquared() < reach * reach)
                    cover = MathF.Max(cover, isRuin ? RUIN : BUILDING);
            }
        }

        return cover;
    }
}
