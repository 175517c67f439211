namespace Ironvale.Game.Island;

/// <summary>What people, carts and the tide have left on the sand of an island, so that wide beaches don't look empty.</summary>
internal static class SandMarks
{
    /// <summary>Metres between two tracks, and the part of the beach on which they can still be seen.</summary>
    private const float LANE = 6.5f, SEEN = .5f;

    /// <summary>Metres: a step, and half the width of a gait.</summary>
    private const float STEP = .6f, GAIT = .15f;

    /// <summary>Metres: half the width of a cart, of its ruts, and the distance between two treads.</summary>
    private const float AXLE = .42f, RUT = .085f, TREAD = .24f;

    /// <summary>Metres between places for shells and starfish, and how many places have one.</summary>
    private const float FIND = 1.9f, SHELLS = .2f, STARS = .03f;

    /// <summary>Half the length and width of a footprint.</summary>
    private static readonly Vector2 s_Foot = new(.15f, .08f);
    private static readonly Vector3 s_Shell = Soil.Read("FFF6E6"), s_PinkShell = Soil.Read("F2B8A0"), s_Star = Soil.Read("E07848");

    /// <param name="dryness">0 where the tide washes all tracks away, 1 where they stay.</param>
    public static Vector3 Paint(Vector3 sand, float x, float z, float dryness) =>
        dryness <= 0 ? sand : PaintFind(sand * (1 - .17f * dryness * TrackDepth(x, z)), x, z);

    /// <summary>How deep the sand is trodden, from 0 to 1. Tracks meander across the screen, by turns of feet and of wheels.</summary>
    private static float TrackDepth(float x, float z)
    {
        float along = x * .94f - z * .34f, across = x * .34f + z * .94f + 5 * Noise.At(along * .09f + 3, 8.5f);
        float lane = MathF.Round(across / LANE), aside = across - lane * LANE;
        float visible = Maths.Smooth(SEEN, SEEN + .06f, Noise.At(along * .11f + lane * 17, lane * 5.3f));
        if (visible <= 0 || MathF.Abs(aside) > 1)
            return 0;
        if ((int)lane % 2 != 0)
        {
            float tread = MathF.Abs(along / TREAD - MathF.Round(along / TREAD)) * 2;
            return visible * Maths.Smooth(RUT, RUT * .6f, MathF.Abs(MathF.Abs(aside) - AXLE)) * (.55f + .45f * Maths.Smooth(.4f, .6f, tread));
        }

        float step = MathF.Round(along / STEP);
        var fromFoot = new Vector2(along - step * STEP, aside - ((int)step % 2 == 0 ? GAIT : -GAIT));
        return visible * Maths.Smooth(1.15f, .8f, (fromFoot / s_Foot).Length());
    }

    private static Vector3 PaintFind(Vector3 sand, float x, float z)
    {
        const float SHELL = .12f, STAR = .2f, SHADE = .05f;
        int column = (int)MathF.Floor(x / FIND), row = (int)MathF.Floor(z / FIND);
        float chance = ModelMaths.Chance(column + 400, row + 400);
        if (chance > SHELLS)
            return sand;
        var aside = new Vector2(ModelMaths.Chance(column + 411, row + 400), ModelMaths.Chance(column + 423, row + 400));
        Vector2 middle = (new Vector2(column + .25f, row + .25f) + (aside * .5f)) * FIND;
        Vector2 offset = new Vector2(x, z) - middle;
        bool isStar = chance < STARS;
        float radius = isStar ? STAR : SHELL;
        sand *= 1 - .3f * Maths.Smooth(.04f, 0, FromRim(offset - new Vector2(SHADE)));
        float ridge = isStar ? 0 : .14f * MathF.Abs(MathF.Sin(MathF.Atan2(offset.Y + radius, offset.X) * 9));
        Vector3 color = isStar ? s_Star : chance < SHELLS * .6f ? s_PinkShell : s_Shell;
        return Vector3.Lerp(sand, color * (1 - ridge), Maths.Smooth(.02f, -.02f, FromRim(offset)));

        float FromRim(Vector2 place) => place.Length() - radius * (isStar ? .62f + .38f * MathF.Cos(MathF.Atan2(place.Y, place.X) * 5) : 1);
    }
}
