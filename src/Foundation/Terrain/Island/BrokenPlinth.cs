namespace Ironvale.Game.Island;

/// <summary>
/// What is left on the ground where a building has burnt down: the outline of its own <see cref="Plinth"/>, cracked into pieces that have slipped, with
/// some missing and others sooty, on scorched ground. Each is broken differently. It is painted, as it stays to the end of a battle and costs nothing
/// there.
/// </summary>
internal static class BrokenPlinth
{
    /// <summary>Metres: the width of a piece, how far it has slipped at most, and the width of the cracks.</summary>
    private const float PIECE = .95f, SLIP = .15f, CRACK = .035f;

    /// <summary>The share of pieces that are gone at the rim and in the middle, and how far inside that is, in metres.</summary>
    private const float LOST_AT_RIM = .2f, LOST = .06f, MIDDLE = 1.1f;

    /// <summary>Metres by which the ground has covered the rim, at most, and how far it goes on the side where it has come furthest.</summary>
    private const float COVERED = .2f, COVERED_SIDE = .3f;

    /// <summary>How much earth lies on the pieces, and how much of the ground around shows through: fighters have to stand out.</summary>
    private const float DUSTY = .22f, FADED = .15f;

    /// <summary>The most of the ground that is bare earth where pieces are missing, and of soot in patches on them.</summary>
    private const float BARE = .55f, SOOTY = .42f;

    /// <summary>
    /// How many metres beyond a building the ground is singed, at least, and by how much more for each metre of its height: what is tall burns long.
    /// </summary>
    private const float LEAST_SINGED = .35f, SINGED = .11f, MOST_SINGED = .9f;

    /// <summary>Metres by which its rim is uneven, and over which it fades, and the share of the ground's colour that it loses at most.</summary>
    private const float UNEVEN = .5f, SOFT = 1.1f, CHARRED = .52f;

    /// <summary>Metres: the shade beside a piece.</summary>
    private const float SHADE = .08f;

    private static readonly Vector3 s_Soot = new(.27f, .245f, .235f), s_Char = new(.23f, .2f, .19f), s_Ash = new(.46f, .43f, .4f);

    /// <param name="wear">Noise from 0 to 1 that frays the rim.</param>
    /// <param name="fine">The same for tufts.</param>
    public static Vector3 Paint(Vector3 below, Soil soil, Ruin[] ruins, float x, float z, float wear, float fine)
    {
        foreach (Ruin ruin in ruins)
        {
            if (ruin.Plot.Distance(x, z, 0) < MOST_SINGED + UNEVEN / 2)
                below = Singe(below, ruin, x, z, wear);
        }

        foreach (Ruin ruin in ruins)
        {
            if (ruin.Plot.Distance(x, z, 0) < SLIP)
                below = Paint(below, soil, ruin, x, z, wear, fine);
        }

        return below;
    }

    /// <summary>Darkens the ground towards the middle of a round spot without an edge. Each kind of building leaves its own mixture of soot and ash.</summary>
    private static Vector3 Singe(Vector3 below, Ruin ruin, float x, float z, float wear)
    {
        const float ROUND = .42f;
        Plot plot = ruin.Plot;
        float reach = MathF.Min(LEAST_SINGED + SINGED * ruin.Height, MOST_SINGED);
        float depth = reach + (wear - .5f) * UNEVEN - plot.Distance(x, z, MathF.Min(plot.Width, plot.Depth) * ROUND);
        return Vector3.Lerp(below, Vector3.Lerp(s_Char, s_Ash, ruin.Ash), CHARRED * Maths.Smooth(0, SOFT, depth));
    }

    private static Vector3 Paint(Vector3 below, Soil soil, Ruin ruin, float x, float z, float wear, float fine)
    {
        var plinth = Plinth.Of(ruin.Building);
        (Vector2 middle, float toCrack) = FindPiece(x, z);
        int seed = (int)MathF.Floor(middle.X * 64), other = (int)MathF.Floor(middle.Y * 64);
        var slip = new Vector2(ModelMaths.Chance(seed, other) - .5f, ModelMaths.Chance(other, seed) - .5f) * (2 * SLIP);
        Vector4 surface = plinth.At(ruin.ToLocal(x + slip.X, z + slip.Y));
        Vector2 side = GetGrownSide(ruin.Plot), way = new Vector2(x - ruin.Plot.X, z - ruin.Plot.Z) / (ruin.Plot.Width / 2);
        float covered = COVERED * wear + COVERED_SIDE * MathF.Max(Vector2.Dot(way, side), 0) + (fine - .5f) * .16f;
        float depth = surface.W - covered;
        if (depth < -SHADE)
            return below;

        float inside = plinth.At(ruin.ToLocal(middle.X, middle.Y)).W;
        bool isLost = ModelMaths.Chance(seed + 7, other) < float.Lerp(LOST_AT_RIM, LOST, Maths.Smooth(0, MIDDLE, inside));
        Vector3 earth = Vector3.Lerp(below, soil.Dirt * .9f, BARE * Maths.Smooth(0, .2f, depth) * Maths.Smooth(.75f, .5f, fine));
        float soot = SOOTY * Maths.Smooth(.1f, .4f, surface.W) * Maths.Smooth(.44f, .54f, wear);
        if (isLost)
            return Vector3.Lerp(earth, s_Soot, soot);
        float light = .94f + .1f * ModelMaths.Chance(seed, other + 5);
        Vector3 stone = Vector3.Lerp(new Vector3(surface.X, surface.Y, surface.Z), soil.Dirt, DUSTY) * light;
        stone = Vector3.Lerp(Vector3.Lerp(stone, below, FADED), s_Soot, soot);
        float whole = MathF.Min(Maths.Smooth(CRACK * .5f, CRACK, toCrack), Maths.Smooth(0, .03f, depth));
        return Vector3.Lerp(earth * float.Lerp(1, .8f, Maths.Smooth(-SHADE, 0, depth)), stone, whole);
    }

    /// <summary>Returns the direction from which the ground has covered a plinth most.</summary>
    private static Vector2 GetGrownSide(Plot plot)
    {
        float angle = ModelMaths.Chance((int)(plot.X * 2), (int)(plot.Z * 2)) * MathF.Tau;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle));
    }

    /// <summary>Returns the middle of the piece at a place, and the metres to its edge.</summary>
    private static (Vector2 Middle, float ToCrack) FindPiece(float x, float z)
    {
        const float UNEVENNESS = .8f;
        var place = new Vector2(x, z);
        int column = (int)MathF.Floor(x / PIECE), row = (int)MathF.Floor(z / PIECE);
        Vector2 nearest = default;
        float least = float.MaxValue, next = float.MaxValue;
        for (int i = 0; i < 9; i++)
        {
            int u = column + i % 3 - 1, v = row + i / 3 - 1;
            var moved = new Vector2(ModelMaths.Chance(u, v + 50) - .5f, ModelMaths.Chance(v, u + 90) - .5f);
            Vector2 middle = (new Vector2(u + .5f, v + .5f) + moved * UNEVENNESS) * PIECE;
            float distance = Vector2.Distance(middle, place);
            next = MathF.Min(next, MathF.Max(distance, least));
            (nearest, least) = distance < least ? (middle, distance) : (nearest, least);
        }

        return (nearest, (next - least) / 2);
    }
}
