namespace Ironvale.Game;

/// <summary>A component that shows records of one type.</summary>
public interface ScrollBox2ListItem<in T> : ScrollBox2ListItem
    where T : ScrollBox2DataSource
{
    /// <summary>Must overwrite everything left by the previous record.</summary>
    void Setup(T data);

    void ScrollBox2ListItem.Fill(ScrollBox2DataSource data) => Setup((T)data);
}
