namespace Ironvale.Engine;

/// <summary>A named set of sprites and tints for the joints of a <see cref="SpriteFigure"/>.</summary>
public sealed class FigureSkin
{
    public string Name = "";
    public FigureSkinPart[] Parts = [];
}
