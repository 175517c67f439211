namespace Ironvale.Engine;

/// <summary>Shrinks an object, such as a standing fire, while it would cover a figure or the ground between figures.</summary>
public sealed class FigureClearance : Behaviour
{
    /// <summary>The share of its size that is lost right in front of a figure.</summary>
    [Authored]
    public float Loss { get; set; } = .62f;

    protected internal override void EachFrame() => Transform.LocalScale = new Vector3(1 - Loss * FigureSpace.At(Transform.Position));
}
