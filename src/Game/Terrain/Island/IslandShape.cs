/*
 * Derives the ground height of an island from a signed distance to its coast. Coast bends a
 * rounded rectangle with seeded noise; Height turns that distance into a beach or a cliff and adds
 * hills away from the building area.
 */
namespace Ironvale.Game.Island;

/// <summary>The shape of an island: a flat building area surrounded by hills, beaches and occasional cliffs.</summary>
public sealed class IslandShape(int seed)
{
    public const float WATER = -.55f;

    private const float WEST = -12.6f, EAST = 18.6f, SOUTH = -22.6f, NORTH = 27.6f;

    /// <summary>Distance to the coast in metres, negative on land.</summary>
    public float Coast(float x, float z)
    {
        float px = MathF.Abs(x - 5.5f) - 11, pz = MathF.Abs(z - 2.5f) - 21.5f;
        // A box of 22 by 43 metres, widened by 8 with round corners; in its middle this gives -11
        // + 0 - 8 = -19.
        float distance = MathF.Min(MathF.Max(px, pz), 0) + new Vector2(MathF.Max(px, 0), MathF.Max(pz, 0)).Length() - 8;
        float wild = Maths.Smooth(-6, 2, x) * .75f + .25f;
        distance += (Noise.Clouds(x * .13f + seed * 9, -z * .13f, 3) - .5f) * 8.5f * wild;
        return distance + (Noise.At(x * .55f, -z * .55f + seed) - .5f) * 1.1f;
    }

    /// <summary>Distance to the flat building area.</summary>
    public static float BuildableDistance(float x, float z) =>
        new Vector2(MathF.Max(MathF.Max(WEST - x, x - EAST), 0), MathF.Max(MathF.Max(SOUTH - z, z - NORTH), 0)).Length();

    public float Height(float x, float z)
    {
        float coast = Coast(x, z);
        // The pieces of each profile must meet at their limits: the beach at -.72, the cliff at
        // .35 and -1.1. Changing one number alone leaves a step in the ground.
        float beach = coast < .4f ? float.Lerp(0, -.72f, Maths.Smooth(-2.6f, .4f, coast)) : -.72f - (coast - .4f) * .55f;
        float cliff = coast < -.9f ? .35f * Maths.Smooth(-4, -1.2f, coast)
            : coast < -.3f ? float.Lerp(.35f, -1.1f, (coast + .9f) / .6f)
            : -1.1f - (coast + .3f) * .8f;
        float height = float.Lerp(beach, cliff, Maths.Smooth(.52f, .62f, Noise.At(x * .16f + 40, -z * .16f + seed)));
        height += Maths.Smooth(.4f, 3.2f, BuildableDistance(x, z)) * Maths.Smooth(-1.2f, -3.4f, coast) * Noise.Clouds(x * .25f, -z * .25f, 2) * 1.7f;
        return MathF.Max(height, -3.2f);
    }
}
