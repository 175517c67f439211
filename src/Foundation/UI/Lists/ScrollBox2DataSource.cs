namespace Ironvale.Game;

/// <summary>A record that a <see cref="ScrollBox2"/> can show.</summary>
public interface ScrollBox2DataSource
{
    /// <summary>The component that shows it, on the root of its template.</summary>
    Type ListItemType { get; }
}
