namespace Ironvale.Game.Island;

/// <summary>Shallow pools that the tide has left on wide beaches, which would look empty. They lie across the screen, and people wade through them.</summary>
internal static class TidePools
{
    /// <summary>Metres between the places for pools, across the screen and up, and the share of them that have one.</summary>
    private const float LENGTH = 11, WIDTH = 7.5f, SHARE = .5f;

    /// <summary>Metres: the damp sand around a pool, its bright edge, and how far from it the water is deeper.</summary>
    private const float DAMP = .42f, EDGE = .07f, DEEP = .42f;

    /// <summary>Half the size of the largest pool and by how much noise moves its rim, in metres.</summary>
    private const float LONG = 3, WIDE = 1.4f, RAGGED = .5f;

    private static readonly Vector3 s_Shallow = Soil.Read("8CC8BE"), s_Deep = Soil.Read("5AAAAE"), s_Sky = Soil.Read("E4F4F0");

    /// <param name="dryness">0 where the tide still comes.</param>
    /// <param name="middle">Noise about a metre wide, from 0 to 1.</param>
    public static Vector3 Paint(Vector3 sand, Soil soil, float x, float z, float dryness, float middle)
    {
        var place = new Vector2(x * GameView.Away.Y - z * GameView.Away.X, x * GameView.Away.X + z * GameView.Away.Y);
        int column = (int)MathF.Floor(place.X / LENGTH), row = (int)MathF.Floor(place.Y / WIDTH);
        if (ModelMaths.Chance(column + 700, row + 700) > SHARE)
            return sand;
        float size = .6f + .4f * ModelMaths.Chance(column + 711, row + 700);
        var aside = new Vector2(ModelMaths.Chance(column + 723, row + 700), ModelMaths.Chance(column + 737, row + 700));
        Vector2 room = new Vector2(LENGTH, WIDTH) / 2 - new Vector2(LONG, WIDE) * Puddle.WIDEST - new Vector2(DAMP);
        Vector2 centre = new Vector2((column + .5f) * LENGTH, (row + .5f) * WIDTH) + (aside * 2 - Vector2.One) * room;
        var pool = new Puddle(centre, new Vector2(LONG, WIDE) * size, MathF.Tau * aside.X);
        float depth = pool.FromRim(place) + (middle - .5f) * RAGGED;
        if (depth < -DAMP)
            return sand;
        Vector3 ground = Vector3.Lerp(sand, soil.WetSand, .55f * Maths.Smooth(-DAMP, -DAMP + .05f, depth));
        Vector3 water = Vector3.Lerp(s_Shallow, s_Deep, Maths.Smooth(DEEP, DEEP + .05f, depth));
        water = Vector3.Lerp(water, s_Sky, .8f * Maths.Smooth(EDGE, EDGE - .03f, depth));
        return Vector3.Lerp(sand, Vector3.Lerp(ground, Vector3.Lerp(ground, water, .8f), Maths.Smooth(-.02f, .02f, depth)), Maths.Smooth(.5f, .7f, dryness));
    }
}
