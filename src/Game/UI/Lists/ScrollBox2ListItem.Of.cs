namespace Ironvale.Game;

/// <summary>A component that shows records of one kind.</summary>
public interface ScrollBox2ListItem<in T> : ScrollBox2ListItem
    where T : ScrollBox2DataSource
{
    /// <summary>Everything that an earlier record has left must be overwritten.</summary>
    void Setup(T data);

    void ScrollBox2ListItem.Fill(ScrollBox2DataSource data) => Setup((T)data);
}
