namespace Ironvale.Engine;

/// <summary>A named animation of a <see cref="SpriteFigure"/>.</summary>
public sealed class FigureAnimation
{
    public string Name = "";

    /// <summary>In seconds.</summary>
    public float Duration;

    public FigureKeys[] Joints = [];
}
