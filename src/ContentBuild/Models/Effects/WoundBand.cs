namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>Builds upright bands that run around a body and are seen from both sides.</summary>
internal static class WoundBand
{
    /// <param name="steps">Into how many pieces its way is divided.</param>
    /// <param name="width">Half of it.</param>
    /// <param name="place">A place by the way, from 0 to 1, and by the height above the middle of the band.</param>
    /// <param name="color">By the way, and by the number of the stripe from below.</param>
    public static void Band(
        this MeshBuilder m, int steps, float width, int stripes, Func<float, float, Vector3> place, Func<float, int, Vector3> color)
    {
        for (int i = 0; i < steps; i++)
        {
            float from = (float)i / steps, to = (i + 1f) / steps;
            for (int stripe = 0; stripe < stripes; stripe++)
            {
                float low = width * (2f * stripe / stripes - 1), high = width * (2f * (stripe + 1) / stripes - 1);
                m.Sheet(place(from, low), place(to, low), place(to, high), place(from, high), color(from, stripe));
            }
        }
    }
}
