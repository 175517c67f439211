namespace Ironvale.Game;

/// <summary>A pooled row that is reused for different records.</summary>
internal sealed class ListItemInternal(ScrollBox2ListItem? external, RectTransform rect)
{
    public ScrollBox2ListItem? ExternalListItem => external;

    public RectTransform RectTransform => rect;

    /// <summary>The entry that it shows; null if it is free.</summary>
    public DataSourceInternal? DataSource { get; set; }

    public void CleanUp()
    {
        if (rect.Exists())
            rect.Object.Active = false;
        DataSource = null;
    }

    /// <param name="centre">In content space, with y down.</param>
    public void MoveTo(Vector2 centre) => rect.AnchoredPosition = new Vector2(centre.X, -centre.Y);

    /// <summary>Drops the row into place from above the list.</summary>
    /// <param name="share">The progress; 1 for a row at rest.</param>
    public void Land(float share)
    {
        rect.LocalScale = new Vector3(Maths.Lerp(2, 1, share));
        if (rect.Object.Get<Group>() is { } group)
            group.Alpha = share;
        else if (share < 1)
            rect.Object.Add<Group>().Alpha = share;
    }
}
