namespace Ironvale.Game.Island;

/// <summary>Paints shallow water that lies still, on beaches and in salt pans.</summary>
internal static class StillWater
{
    private static readonly Vector3 s_Sky = Soil.Read("D4ECEC");

    /// <param name="ground">What shines through where it is shallow.</param>
    /// <param name="depth">Metres from its edge.</param>
    public static Vector3 Paint(Vector3 ground, Vector3 water, float x, float z, float depth)
    {
        const float DEEP = .7f, MIRRORED = .5f, EDGE = .04f;
        float across = x * GameView.Away.Y - z * GameView.Away.X, away = Vector2.Dot(new Vector2(x, z), GameView.Away);
        float streak = Maths.Smooth(.5f, .62f, Noise.Clouds(across * .45f + 30, away * 1.5f + 8, 2));
        Vector3 color = Vector3.Lerp(Vector3.Lerp(ground, water, .55f), water, Maths.Smooth(0, DEEP, depth));
        return Vector3.Lerp(ground, Vector3.Lerp(color, s_Sky, MIRRORED * streak), Maths.Smooth(0, EDGE, depth));
    }
}
