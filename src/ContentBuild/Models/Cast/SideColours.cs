using Ironvale.Rules;
using static Ironvale.ContentBuild.Models.Palette;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Battles paint the vehicles of enemies red, so these need to know what of them is paint.</summary>
internal static class SideColours
{
    /// <summary>The cosine of the angle between two colours of the same hue and saturation.</summary>
    private const float ALIKE = .9965f;

    /// <summary>What is darker is a tyre or a gun.</summary>
    private const float DARKEST_PAINT = .46f;

    /// <summary>Marks the paint of a vehicle that doesn't do so itself, by its colour. The rest keeps the colours of its card on both sides.</summary>
    public static void Mark(MeshBuilder m, Faction side)
    {
        if (m.Corners.Exists(static corner => corner.Livery == 1))
            return;
        Vector3[] paints = side == Faction.Skarn ? [Slate, LightSlate, Ledger, Crimson] : [Teal, LightTeal];
        for (int i = 0; i < m.Corners.Count; i++)
        {
            Corner corner = m.Corners[i];
            if (corner.Glow == 0 && corner.Colour.Length() > DARKEST_PAINT && paints.Any(paint => IsAlike(corner.Colour, paint)))
                m.Corners[i] = corner with { Livery = 1 };
        }
    }

    /// <summary>Gives what is teal another colour that also is paint.</summary>
    public static void Repaint(MeshBuilder m, Vector3 paint)
    {
        for (int i = 0; i < m.Corners.Count; i++)
        {
            Corner corner = m.Corners[i];
            if (corner.Glow == 0 && IsTeal(corner.Colour))
                m.Corners[i] = corner with { Colour = paint * (corner.Colour.Length() / Teal.Length()), Livery = 1 };
        }
    }

    /// <summary>Whether it is teal, light or dark.</summary>
    public static bool IsTeal(Vector3 colour) => IsAlike(colour, Teal) || IsAlike(colour, LightTeal) || IsAlike(colour, DarkTeal);

    public static bool IsAlike(Vector3 colour, Vector3 paint) => Vector3.Dot(colour, paint) > ALIKE * colour.Length() * paint.Length();
}
