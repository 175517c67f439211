namespace Ironvale.Game;

/// <summary>A component that shows records in a <see cref="ScrollBox2"/>, one after the other.</summary>
public interface ScrollBox2ListItem
{
    /// <summary>Fills it with a record; rows that always look the same have nothing to do.</summary>
    void Fill(ScrollBox2DataSource data)
    {
    }
}
