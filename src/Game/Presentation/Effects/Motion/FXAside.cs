using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// Puts a large sign, which faces the player, where it hides nobody and no health bar: at its own place, or else beside or above it, or smaller.
/// </summary>
public sealed class FXAside : FXInterface
{
    /// <summary>What it costs to be a metre away from its own place, and half as large, in figures that are hidden.</summary>
    private const float FAR = .015f, SMALL = .3f;

    /// <summary>The share of the sign that panels and the edges of the window may hide.</summary>
    private const float MOST_CUT = .1f;

    /// <summary>Metres across and upwards on the screen.</summary>
    private static readonly Vector2[] s_Ways =
    [
        default, new(-2.5f, 0), new(2.5f, 0), new(0, 2.5f), new(-5, 0), new(5, 0), new(-3, 3), new(3, 3), new(-6.5f, -3), new(6.5f, -3),
        new(0, 5), new(-6, 3), new(6, 3), new(-8, 0), new(8, 0), new(-4, 6), new(4, 6),
    ];

    private static readonly float[] s_Sizes = [1, .75f, .55f];

    /// <summary>Metres that the sign measures on the screen, above the middle of its lower edge.</summary>
    public Vector2 m_Size = new(3.5f, 4);

    private Vector3 m_Place;

    /// <summary>After the effect has been placed on the ground.</summary>
    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    public override void OnInitialize() => m_Place = Transform.LocalPosition;

    protected override void OnPlay(EngineObject? owner)
    {
        Transform.LocalPosition = m_Place;
        Transform.LocalScale = Vector3.One;
        if (Camera.Main is not { } camera)
            return;
        float least = float.PositiveInfinity;
        foreach (float size in s_Sizes)
        {
            foreach (Vector2 way in s_Ways)
            {
                Vector3 place = m_Place + new Vector3(way, 0);
                float cost = Rate(camera, place, size) + way.Length() * FAR + (1 - size) * 2 * SMALL;
                if (cost >= least)
                    continue;
                least = cost;
                Transform.LocalPosition = place;
                Transform.LocalScale = new Vector3(size);
            }
        }
    }

    private float Rate(Camera camera, Vector3 place, float size)
    {
        Vector3 foot = Transform.Parent!.Position + Vector3.Transform(place, camera.Transform.Rotation);
        Vector3 across = camera.Transform.Right * (m_Size.X * size / 2), up = camera.Transform.Up * (m_Size.Y * size);
        Vector3 low = camera.ToScreen(foot - across), high = camera.ToScreen(foot + across + up);
        var sign = new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
        return MarkObstacles.CountHidden(sign) + (BarCover.IsHidden(sign, MOST_CUT) ? 1 : 0);
    }
}
