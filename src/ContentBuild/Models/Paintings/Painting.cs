namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>What a painting shows: scenery, units on it, and the sky's colours at the middle and at the edge.</summary>
internal sealed record Painting(
    string Name, PaintingFormat Format, Action<MeshBuilder> Scenery, uint Light, uint Sky, params Painting.Actor[] Actors)
{
    public bool IsSkarn => Name.EndsWith("_Skarn", StringComparison.Ordinal);

    /// <summary>The colour of the open sea up to the horizon; 0 if there is only sky behind the scenery.</summary>
    public uint Sea { get; init; }

    /// <summary>Whether its people pose for it, each in their own way.</summary>
    public bool IsGroup => Format == PaintingFormat.Crew || Format == PaintingFormat.Company || Format == PaintingFormat.Podium;

    /// <summary>The colours of the veil, at the top and at the edge, that makes it a quiet ground for what lies on it; 0 for a picture of its own.</summary>
    public (uint Light, uint Dark) Veil { get; init; }

    /// <summary>The part of the scenery that lights up the air around it.</summary>
    public Action<MeshBuilder>? Lamps { get; init; }

    public ModelRecipe Recipe => new(Name, Scenery) { Facing = ModelFacing.Backward };

    /// <summary>
    /// A card's figure, or a building's model by its full name, whose longest side is scaled to <paramref name="Size"/>. At yaw 180 a figure
    /// faces the viewer, at yaw 0 a building.
    /// </summary>
    public sealed record Actor(string Card, float X, float Z, float Yaw, float Size, float Y = 0)
    {
        public string Model => Card.Contains("_Model") ? Card : Card + "_Inv01";
    }
}
