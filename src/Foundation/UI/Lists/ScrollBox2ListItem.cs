namespace Ironvale.Game;

/// <summary>A reusable row of a <see cref="ScrollBox2"/>.</summary>
public interface ScrollBox2ListItem
{
    /// <summary>Shows a record; rows with fixed content need not implement it.</summary>
    void Fill(ScrollBox2DataSource data)
    {
    }
}
