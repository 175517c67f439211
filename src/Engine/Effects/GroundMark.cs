namespace Ironvale.Engine;

/// <summary>One flat quad that lies on the ground around its object, such as a ring under a soldier.</summary>
public sealed class GroundMark : DynamicRenderer
{
    /// <summary>Keeps it above the unevenness of the ground.</summary>
    private const float LIFT = .06f;

    /// <summary>Metres from edge to edge.</summary>
    [Authored]
    public float Size { get; set; } = 1;

    [Authored]
    public Color Color { get; set; } = Color.White;

    /// <summary>Metres between its object and its middle.</summary>
    public Vector3 Shift { get; set; }

    public override Bounds Bounds => new(Middle - new Vector3(Size / 2), Middle + new Vector3(Size / 2));

    private Vector3 Middle => Transform.Position + Shift;

    internal override void Fill(in View view) =>
        Quads.Add(Middle + new Vector3(0, LIFT, 0), Vector3.UnitX * (Size / 2), Vector3.UnitZ * (Size / 2), Color, Stamp);
}
