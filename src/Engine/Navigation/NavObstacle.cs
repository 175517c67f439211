namespace Ironvale.Engine;

/// <summary>A box that closes the cells under it to every area but air. Changes take effect in the next navigation step.</summary>
public sealed class NavObstacle : Behaviour
{
    [Authored]
    public Vector3 Center { get; set; }

    [Authored]
    public Vector3 Size { get; set; } = Vector3.One;

    /// <summary>What the grids currently hold of it.</summary>
    internal NavBox? Carved { get; set; }

    internal NavBox Footprint
    {
        get
        {
            Matrix4x4 matrix = Transform.Matrix;
            Vector3 center = Vector3.Transform(Center, matrix);
            Vector2 right = new(matrix.M11, matrix.M13), forward = new(matrix.M31, matrix.M33);
            var size = new Vector2(right.Length() * Size.X, forward.Length() * Size.Z);
            return new NavBox(new Vector2(center.X, center.Z), right == Vector2.Zero ? Vector2.UnitX : Vector2.Normalize(right), size / 2);
        }
    }

    protected internal override void WhenEnabled() => Navigation.Add(this);
}
