namespace Ironvale.Bench.Battle;

/// <summary>The ground that a figure covers where it is drawn. Of people, only the middle counts: they may touch a vehicle.</summary>
internal readonly record struct FigureHull(Vector2 Middle, Vector2 Ahead, Vector2 Half)
{
    /// <summary>Factor of a vehicle's size within which others seem to touch it.</summary>
    private const float TOUCHED = 1.1f;

    private Vector2 Side => new(-Ahead.Y, Ahead.X);

    public static FigureHull Of(Unit unit)
    {
        Vector3 foot = unit.GetDrawnPosition(), ahead = unit.GetTransform().Forward;
        var middle = new Vector2(foot.X, foot.Z);
        if (BraskUtil.IsHuman(unit) || unit.Object.GetBelow<SkinnedRenderer>() is not { Model.Whole.Bounds: var box })
            return new FigureHull(middle, Vector2.UnitY, Vector2.Zero);
        var half = new Vector2(box.Size.X, box.Size.Z) * (unit.GetDrawScale() * TOUCHED / 2);
        return new FigureHull(middle, Vector2.Normalize(new Vector2(ahead.X, ahead.Z)), half);
    }

    public bool Overlaps(FigureHull other) => !IsApartFrom(other) && !other.IsApartFrom(this);

    /// <summary>Whether one of this hull's sides separates them.</summary>
    private bool IsApartFrom(FigureHull other)
    {
        Vector2 apart = other.Middle - Middle;
        return MathF.Abs(Vector2.Dot(apart, Ahead)) > Half.Y + other.Reach(Ahead) || MathF.Abs(Vector2.Dot(apart, Side)) > Half.X + other.Reach(Side);
    }

    private float Reach(Vector2 axis) => MathF.Abs(Vector2.Dot(axis, Ahead)) * Half.Y + MathF.Abs(Vector2.Dot(axis, Side)) * Half.X;
}
