using Ironvale.ContentBuild.Models.Cast;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>The bow of a present: two full loops of broad ribbon, whose tails hang over the front of the lid.</summary>
internal static class CrateBow
{
    private const int STEPS = 22;

    private const float THICKNESS = .014f;

    public static void Build(MeshBuilder m, Vector3 colour)
    {
        using MeshBuilder.Scope ribbon = m.Made(Fabric.Ribbon);
        foreach (int side in BothSides)
        {
            Tail(m, side, colour * .9f);
            using (m.At(TurnX(-24) * TurnZ(side * 14) * Move(0, .10f, .06f)))
                Loop(m, side, colour);
        }

        m.Pebble(V(0, .11f, .10f), V(.085f, .10f, .085f), colour * 1.05f, 2.6f, 12, 8);
    }

    /// <summary>Its broad side faces the viewer. It is gathered at the knot, and widest next to the outer end.</summary>
    private static void Loop(MeshBuilder m, int side, Vector3 colour)
    {
        var sections = new Vector3[STEPS + 1][];
        for (int i = 0; i <= STEPS; i++)
        {
            float turn = i * 360f / STEPS, outwards = (1 - Cos(turn)) / 2, half = .045f + .125f * MathF.Pow(outwards, .7f);
            Vector3 middle = V(side * .50f * outwards, .03f * outwards, .15f * Sin(turn) * MathF.Pow(outwards, .35f));
            Vector3 across = V(0, half, 0), outside = V(side * -Cos(turn), 0, Sin(turn)) * THICKNESS;
            sections[i] = [middle - across, middle + across, middle + across - outside, middle - across - outside];
        }

        m.Loft(sections, colour, colour * .8f, colour * .72f, colour * .8f);
    }

    private static void Tail(MeshBuilder m, int side, Vector3 colour)
    {
        // It lies on the rivets of the lid.
        Vector3[] bends =
        [
            V(0, .08f, .10f), V(side * .13f, .08f, .24f), V(side * .24f, .085f, .42f), V(side * .275f, .045f, .57f), V(side * .285f, -.05f, .64f),
            V(side * .29f, -.24f, .65f),
        ];
        Vector3[] way = [.. SmoothWay.Through(bends, 4)];
        var sections = new Vector3[way.Length][];
        for (int i = 0; i < way.Length; i++)
        {
            Vector3 along = Vector3.Normalize(way[Math.Min(i + 1, way.Length - 1)] - way[Math.Max(i - 1, 0)]);
            Vector3 outside = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitX));
            Vector3 across = Vector3.Cross(along, outside) * (.045f + .02f * i / way.Length);

            // The end is cut at an angle.
            Vector3 cut = i == way.Length - 1 ? along * .07f * side : Vector3.Zero;
            Vector3 left = way[i] - across - cut, right = way[i] + across + cut, below = outside * THICKNESS;
            sections[i] = [left, right, right - below, left - below];
        }

        m.Loft(sections, colour, colour * .8f, colour * .7f, colour * .8f);
    }
}
