using Ironvale.Rules;
using static Ironvale.ContentBuild.Models.Palette;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Battles paint the vehicles of enemies red. So the player's may not be red there, and all need to know their paint.</summary>
internal static class SideColours
{
    /// <summary>The cosine of the angle between two colours of the same hue and saturation.</summary>
    private const float ALIKE = .9965f;

    /// <summary>What is darker is a tyre or a gun.</summary>
    private const float DARKEST_PAINT = .46f;

    public static void Prepare(MeshBuilder m, Faction side)
    {
        if (side == Faction.Skarn)
            ReplaceRed(m, Ledger * 1.05f);
        if (m.Corners.TrueForAll(static corner => corner.Livery == 0))
            MarkPaint(m, side);
    }

    /// <summary>Marks the paint of a vehicle that doesn't do so itself, by its colour.</summary>
    private static void MarkPaint(MeshBuilder m, Faction side)
    {
        Vector3[] paints = side == Faction.Skarn ? [Slate, LightSlate, Ledger] : [Teal, LightTeal, Orange];
        Change(m, corner => paints.Any(paint => IsAlike(corner.Colour, paint)) && corner.Colour.Length() > DARKEST_PAINT ? corner with { Livery = 1 } : corner);
    }

    /// <summary>Paints what is crimson in another colour.</summary>
    private static void ReplaceRed(MeshBuilder m, Vector3 paint) => Change(m, corner =>
        IsAlike(corner.Colour, Crimson) || IsAlike(corner.Colour, DarkCrimson)
            ? corner with { Colour = paint * (corner.Colour.Length() / Crimson.Length()) }
            : corner);

    private static void Change(MeshBuilder m, Func<Corner, Corner> change)
    {
        for (int i = 0; i < m.Corners.Count; i++)
        {
            if (m.Corners[i].Glow == 0)
                m.Corners[i] = change(m.Corners[i]);
        }
    }

    /// <summary>Whether it is teal, light or dark.</summary>
    public static bool IsTeal(Vector3 colour) => IsAlike(colour, Teal) || IsAlike(colour, LightTeal) || IsAlike(colour, DarkTeal);

    public static bool IsAlike(Vector3 colour, Vector3 paint) => Vector3.Dot(colour, paint) > ALIKE * colour.Length() * paint.Length();
}
