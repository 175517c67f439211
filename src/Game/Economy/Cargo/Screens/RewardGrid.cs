namespace Ironvale.Game;

/// <summary>Arranges any number of rewards in even rows, as large as its area allows.</summary>
public sealed class RewardGrid : Behaviour
{
    /// <summary>How much an incomplete last row counts against an arrangement.</summary>
    private const float UNEVEN_SHARE = .75f;

    [Authored] public Grid? Grid { get; private set; }

    [Authored] public float MaxScale { get; private set; } = 1;

    /// <summary>By which it enlarges the rewards.</summary>
    public float Scale => Grid!.Transform.LocalScale.X;

    public void Fit(int count)
    {
        int columns = Enumerable.Range(1, Math.Max(1, count)).Select(rows => Math.Max(1, (count + rows - 1) / rows)).MaxBy(Rate);
        var rect = (RectTransform)Grid!.Transform;
        Grid.Columns = columns;
        rect.SizeDelta = SizeFor(columns);
        rect.LocalScale = new Vector3(ScaleFor(columns));

        Vector2 SizeFor(int width) => new Vector2(width, (count + width - 1) / width) * (Grid!.Cell + Grid.Spacing);

        float Rate(int width) => ScaleFor(width) * (count % width == 0 ? 1 : UNEVEN_SHARE);

        float ScaleFor(int width)
        {
            Vector2 fit = ((RectTransform)Transform).Size / SizeFor(width);
            return MathF.Min(MaxScale, MathF.Min(fit.X, fit.Y));
        }
    }
}
