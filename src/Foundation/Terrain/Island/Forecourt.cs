namespace Ironvale.Game.Island;

/// <summary>The round court of warm slabs, darker than its walls, that sets off the player's headquarters from all other buildings.</summary>
internal static class Forecourt
{
    /// <summary>Metres: the court, its dark band, and a ring of slabs.</summary>
    private const float RADIUS = 5.7f, BAND = .42f, RING = 1.05f;

    /// <summary>Metres: the gaps between slabs, and the shade on the soil beside them.</summary>
    private const float JOINT = .035f, SHADE = .14f;

    /// <summary>Half the width in metres over which the court and its band end: about a point of the texture, which would show as teeth.</summary>
    private const float EDGE = .07f;

    /// <summary>The footprint of a headquarters; no other building is as large.</summary>
    private const float HEADQUARTERS = 6;

    /// <summary>Turns the pale stone of yards to a warm middle tone. Full sunlight would bleach anything brighter.</summary>
    private static readonly Vector3 s_Tone = new(.9f, .81f, .7f);

    /// <summary>Returns how far a place lies within the court, in metres; negative outside.</summary>
    public static float Depth(GroundPlan plan, float x, float z)
    {
        float depth = -RADIUS;
        foreach (Plot plot in plan.Plots)
        {
            if (plot.Width >= HEADQUARTERS && !plan.IsBattlefield)
                depth = MathF.Max(depth, RADIUS - new Vector2(x - plot.X, z - plot.Z).Length());
        }

        return depth;
    }

    /// <param name="depth">See <see cref="Depth"/>.</param>
    /// <param name="wear">Noise from 0 to 1 that stains the surface.</param>
    public static Vector3 Paint(Vector3 below, Vector3 stone, float x, float z, float depth, float wear)
    {
        if (depth <= -EDGE)
            return below * float.Lerp(1, .8f, Maths.Smooth(-SHADE, -SHADE * .8f, depth));
        float fromBand = depth - BAND, ring = MathF.Floor(fromBand / RING), toRing = fromBand - ring * RING;
        stone *= s_Tone * (1 + .12f * (wear - .5f));
        var border = Vector3.Lerp(below * .8f, stone * .72f, Maths.Smooth(-EDGE, EDGE, depth));
        if (fromBand <= -EDGE)
            return border;

        // Each slab is as long as two rings are wide, on a grid that is turned from ring to ring.
        float place = (x + z + ring * .7f) / (RING * 2), along = MathF.Abs(place - MathF.Round(place)) * RING * 2;
        float joint = MathF.Min(MathF.Min(toRing, RING - toRing), along * .7f);
        stone *= .97f + .05f * ModelMaths.Chance((int)ring, (int)MathF.Floor(place + .5f));
        return Vector3.Lerp(border, stone * float.Lerp(.88f, 1, Maths.Smooth(JOINT * .6f, JOINT, joint)), Maths.Smooth(-EDGE, EDGE, fromBand));
    }
}
