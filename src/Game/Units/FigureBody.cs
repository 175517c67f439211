namespace Ironvale.Game;

/// <summary>What one sees of a figure, in metres: half of its width and of its depth, and its height.</summary>
internal readonly record struct FigureBody(float Width, float Depth, float Height)
{
    /// <summary>Half of the width with weapons and of the depth of people, as fractions of their height; and both for machines, as a fraction of their width.</summary>
    private const float SHOULDERS = .43f, CHEST = .13f, HULL = .44f;

    /// <summary>Leaders are wider by their cape, and higher by their banner.</summary>
    private const float LEADER = 1.25f;

    /// <summary>
    /// Metres farther along the view at which a figure is seen for each metre that it is drawn above the ground. So whoever stands behind it has
    /// to stand that much farther away, or be hidden.
    /// </summary>
    public const float RISE = .84f;

    /// <summary>The camera's direction on the ground.</summary>
    public static readonly Vector3 View = new(GameView.Away.X, 0, GameView.Away.Y);

    /// <summary>The direction to the right of the picture.</summary>
    public static readonly Vector3 Beside = new(View.Z, 0, -View.X);

    public static FigureBody Of(Unit unit)
    {
        float height = unit.GetDrawHeight(), hull = unit.GetDrawWidth() * HULL;
        if (!BraskUtil.IsHuman(unit))
            return new FigureBody(hull, hull, height);
        float room = unit.GetData() is SoldierData soldier && soldier.IsLeader() ? LEADER : 1;
        return new FigureBody(height * SHOULDERS * room, height * CHEST, height * room);
    }

    /// <summary>Returns how far apart two figures are seen: 1 where they just don't touch, along the outline of a rounded rectangle.</summary>
    /// <param name="apart">Metres from the other one.</param>
    public float GetDistance(Vector3 apart, FigureBody other)
    {
        Vector2 size = GetReach(apart, other), share = GetOffset(apart) / size;
        share *= share;
        return MathF.Sqrt(share.Length());
    }

    /// <summary>Returns the direction on the ground in which that distance grows fastest.</summary>
    /// <inheritdoc cref="GetDistance"/>
    public Vector3 GetWayOut(Vector3 apart, FigureBody other)
    {
        Vector2 size = GetReach(apart, other), share = GetOffset(apart) / size, slope = share * share * share / size;
        return slope == Vector2.Zero ? Beside : Vector3.Normalize(Beside * slope.X + View * slope.Y);
    }

    /// <summary>Returns how much of the widths of two figures is in the same column of the picture: from 0 to 1, if one is right behind the other.</summary>
    /// <inheritdoc cref="GetDistance"/>
    public float GetOverlap(Vector3 apart, FigureBody other) => MathF.Max(1 - MathF.Abs(Vector3.Dot(apart, Beside)) / (Width + other.Width), 0);

    /// <summary>Returns metres to the side and behind, as they are seen.</summary>
    private static Vector2 GetOffset(Vector3 apart) => new(Vector3.Dot(apart, Beside), Vector3.Dot(apart, View) + apart.Y * RISE);

    /// <summary>Returns the offset at which two figures just don't touch.</summary>
    private Vector2 GetReach(Vector3 apart, FigureBody other) =>
        new(Width + other.Width, Depth + other.Depth + RISE * (GetOffset(apart).Y > 0 ? other.Height : Height));
}
