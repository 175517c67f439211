namespace Ironvale.Game.Island;

/// <summary>A jagged split across an island's ground with side cracks, which closes towards both ends.</summary>
/// <param name="middle">Where the split is widest.</param>
/// <param name="reach">Metres from there to either end.</param>
internal sealed class Crack(Vector2 middle, float reach)
{
    /// <summary>Metres between side cracks.</summary>
    private const float STEP = 1.9f;

    private static readonly Vector2 s_Along = Vector2.Normalize(new Vector2(.83f, -.55f)), s_Across = new(-s_Along.Y, s_Along.X);

    /// <summary>Towards the wall that the camera sees.</summary>
    private static readonly Vector2 s_Back = new(.045f, .07f);

    private static readonly Vector3 s_Dark = ModelMaths.Hex(0x1F1B1E), s_Wall = ModelMaths.Hex(0x5A4C44);

    /// <summary>Metres from the line along which the ground has split; negative on one side.</summary>
    public float Aside(Vector2 place)
    {
        Vector2 offset = place - middle;
        return Vector2.Dot(offset, s_Across) - Line(Vector2.Dot(offset, s_Along));
    }

    /// <summary>Dark inside, with one wall in the light and a chipped, bright edge opposite.</summary>
    public Vector3 Paint(Vector3 below, Vector2 place)
    {
        const float SOFT = .03f;
        if (MathF.Abs(Aside(place)) > 3)
            return below;
        float depth = Depth(place), behind = Depth(place + s_Back);
        Vector3 edge = Vector3.Min(below * 1.18f, Vector3.One);
        Vector3 color = Vector3.Lerp(below, edge, Maths.Smooth(-SOFT, SOFT, behind));
        return Vector3.Lerp(color, Vector3.Lerp(s_Wall, s_Dark, Maths.Smooth(-SOFT, SOFT, behind)), Maths.Smooth(-SOFT, SOFT, depth));
    }

    /// <summary>A zigzag between -.5 and .5 with a corner every <paramref name="step"/> metres.</summary>
    private static float Zigzag(float at, float step, int salt)
    {
        float place = at / step + 99;
        int corner = (int)place;
        return float.Lerp(ModelMaths.Chance(corner, salt), ModelMaths.Chance(corner + 1, salt), place - corner) - .5f;
    }

    private static float Line(float along) => 1.7f * Zigzag(along, 2.3f, 5) + .5f * Zigzag(along, .55f, 6);

    /// <summary>Metres inside the split or a side crack; negative outside.</summary>
    private float Depth(Vector2 place)
    {
        Vector2 offset = place - middle;
        float along = Vector2.Dot(offset, s_Along), across = Vector2.Dot(offset, s_Across);
        float open = Maths.Smooth(reach, reach * .5f, MathF.Abs(along));
        float depth = open * (.15f + .2f * Zigzag(along, .7f, 7)) - MathF.Abs(across - Line(along));
        int nearest = (int)MathF.Floor(along / STEP);
        for (int i = nearest - 1; i <= nearest + 1; i++)
            depth = MathF.Max(depth, SideDepth(along, across, i, open));
        return MathF.Abs(along) < reach ? depth : -1;
    }

    private static float SideDepth(float along, float across, int index, float open)
    {
        int salt = index + 99;
        float root = (index + ModelMaths.Chance(salt, 8)) * STEP, length = open * (.7f + 1.7f * ModelMaths.Chance(salt, 9));
        var direction = Vector2.Normalize(new Vector2(ModelMaths.Chance(salt, 10) - .5f, index % 2 == 0 ? .7f : -.7f));
        var offset = new Vector2(along - root, across - Line(root));
        float far = Vector2.Dot(offset, direction), aside = offset.X * direction.Y - offset.Y * direction.X;
        float bend = .35f * (Zigzag(far, .4f, salt) - Zigzag(0, .4f, salt));
        return far < 0 || far > length ? -1 : .1f * open * (1 - far / length) - MathF.Abs(aside + bend);
    }
}
