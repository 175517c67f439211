/*
 * Answers questions about the list by scanning the records in their current order. An index counts
 * filtered records too, so it stays usable with the other index-based methods. The Find methods
 * turn a predicate into an index and pass it to GetData, while the row methods go through the
 * record to the row it holds at the moment, which is null for entries out of view. Nothing here
 * creates rows or scrolls.
 */
namespace Ironvale.Game;

/// <summary>Look-ups of records and their rows. They never throw; a miss returns null or -1.</summary>
public sealed partial class ScrollBox2
{
    public int GetCount() => m_Data.Count;

    /// <summary>
    /// Runs the filter over the whole list at each call, as the result isn't cached.
    /// </summary>
    public int GetFilteredCount() => m_FilterFunction == null ? m_Data.Count : m_Data.Count(entry => m_FilterFunction(entry.ExternalData));

    /// <summary>
    /// Compares by identity: a different record with equal contents is not found.
    /// </summary>
    public int IndexOf(ScrollBox2DataSource data) => m_Data.FindIndex(entry => ReferenceEquals(entry.ExternalData, data));

    public int FindIndex(Predicate<ScrollBox2DataSource> predicate) => m_Data.FindIndex(entry => predicate(entry.ExternalData));

    /// <summary>
    /// Records of other types are skipped before the predicate sees them, but still count towards
    /// the index.
    /// </summary>
    public int FindIndex<T>(Predicate<T> predicate)
        where T : class, ScrollBox2DataSource =>
        m_Data.FindIndex(entry => entry.ExternalData is T data && predicate(data));

    public int FindLastIndex(Predicate<ScrollBox2DataSource> predicate) => m_Data.FindLastIndex(entry => predicate(entry.ExternalData));

    public int FindLastIndex<T>(Predicate<T> predicate)
        where T : class, ScrollBox2DataSource =>
        m_Data.FindLastIndex(entry => entry.ExternalData is T data && predicate(data));

    /// <summary>
    /// A miss gives -1, which GetData turns into null.
    /// </summary>
    public ScrollBox2DataSource? Find(Predicate<ScrollBox2DataSource> predicate) => GetData<ScrollBox2DataSource>(FindIndex(predicate));

    public T? Find<T>(Predicate<T> predicate)
        where T : class, ScrollBox2DataSource =>
        GetData<T>(FindIndex(predicate));

    public ScrollBox2DataSource? FindLast(Predicate<ScrollBox2DataSource> predicate) => GetData<ScrollBox2DataSource>(FindLastIndex(predicate));

    public T? FindLast<T>(Predicate<T> predicate)
        where T : class, ScrollBox2DataSource =>
        GetData<T>(FindLastIndex(predicate));

    public List<ScrollBox2DataSource> FindAll(Predicate<ScrollBox2DataSource> predicate) =>
        [.. m_Data.Select(static entry => entry.ExternalData).Where(data => predicate(data))];

    /// <summary>Searches the rows rather than the records.</summary>
    public List<T> FindAll<T>(Predicate<T> predicate)
        where T : class, ScrollBox2ListItem =>
        [.. m_Data.Select(static entry => entry.ListItem?.ExternalListItem).OfType<T>().Where(item => predicate(item))];

    /// <summary>
    /// ElementAtOrDefault accepts negative and too large indices, and the cast gives null for a
    /// record of another type.
    /// </summary>
    public T? GetData<T>(int index)
        where T : class, ScrollBox2DataSource =>
        m_Data.ElementAtOrDefault(index)?.ExternalData as T;

    /// <summary>The row of a visible entry.</summary>
    public T? GetListItem<T>(int index)
        where T : class, ScrollBox2ListItem =>
        m_Data.ElementAtOrDefault(index)?.ListItem?.ExternalListItem as T;

    /// <summary>
    /// Tests all current rows before taking the first in record order, so the predicate also runs
    /// on rows after the match.
    /// </summary>
    public T? FindListItem<T>(Predicate<T> predicate)
        where T : class, ScrollBox2ListItem =>
        FindAll(predicate).FirstOrDefault();

    /// <summary>Runs an action on a record's row, if it is visible.</summary>
    public void PerformActionOnData<T>(ScrollBox2DataSource source, Action<T> action)
        where T : class, ScrollBox2ListItem =>
        Perform(IndexOf(source), action);

    public void PerformActionOnEachVisibleData<T>(Action<T>? action)
        where T : class, ScrollBox2ListItem
    {
        if (action == null)
            return;
        // Iterates over a copy, because an action may scroll or sort the list and so refill
        // m_VisibleIndices, which would break the loop.
        foreach (int index in m_VisibleIndices.ToArray())
            Perform(index, action);
    }

    /// <summary>An exception in one row must not stop the others.</summary>
    private void Perform<T>(int index, Action<T> action)
        where T : class, ScrollBox2ListItem
    {
        // The row is looked up when its turn comes, so an entry that lost its row to an earlier
        // action is skipped.
        if (GetListItem<T>(index) is not { } item)
            return;
        try
        {
            action(item);
        }
        catch (Exception error)
        {
            Log.Warning($"An action on {typeof(T).Name} has failed: {error}");
        }
    }
}
