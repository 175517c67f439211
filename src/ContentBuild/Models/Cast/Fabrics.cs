using static Ironvale.ContentBuild.Models.Palette;

namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>Marks in the liveries of close-ups what each part is made of. Nobody there wears the colours of a side.</summary>
internal static class Fabrics
{
    /// <summary>The marks of <see cref="Fabric.Paint"/> on heads, and on all else. Both are multiples of 16.</summary>
    private const int HEAD = 16, BODY = 48;

    /// <summary>The number of fabrics of people, and of all.</summary>
    private const int WORN = 8, ALL = 14;

    public static float GetLivery(Fabric fabric, bool isHead = false) => ((isHead ? HEAD : BODY) + (int)fabric) / (float)byte.MaxValue;

    /// <summary>Marks everything built until the scope ends as made of this.</summary>
    public static MeshBuilder.Scope Made(this MeshBuilder m, Fabric fabric) => m.Livery(GetLivery(fabric));

    /// <summary>Returns what this livery marks, or null.</summary>
    public static Fabric? Find(float livery) => (int)MathF.Round(livery * byte.MaxValue) switch
    {
        >= HEAD and < HEAD + WORN and var mark => (Fabric)(mark - HEAD),
        >= BODY and < BODY + ALL and var mark => (Fabric)(mark - BODY),
        _ => null,
    };

    /// <summary>Marks a finished model. What nobody has marked is metal or leather if it has the colour, and else painted.</summary>
    public static void Mark(MeshBuilder m)
    {
        for (int i = 0; i < m.Corners.Count; i++)
        {
            Corner corner = m.Corners[i];
            Fabric fabric = Find(corner.Livery)
                ?? (Gleams.IsMetal(corner.Colour) ? Fabric.Metal
                : SideColours.IsAlike(corner.Colour, Leather) ? Fabric.Leather
                : Fabric.Paint);
            m.Corners[i] = corner with { Livery = GetLivery(fabric, Figure.IsHead(corner.Livery)) };
        }
    }
}
