/*
 * Edits the entries behind the scroll box and then brings layout and rows up to date. Additions
 * wrap each record in an entry and store the template under the record's type, while removals
 * first release the entry's row. Nearly all paths end in Refresh, which lays out the entries and
 * then shows the visible ones. Ordinary removals only hide a row and free it for reuse; Clear and
 * KillEverythingInTheContentBox destroy rows.
 */
namespace Ironvale.Game;

/// <summary>Adding and removing entries. Most changes are refused during an animated sort.</summary>
public sealed partial class ScrollBox2
{
    public void AddItem<T>(T data, Template template, bool animated = false)
        where T : class, ScrollBox2DataSource
    {
        Initialize();
        m_Data.Add(new DataSourceInternal(data, Time.Now, animated));
        // The key is the runtime type, not T, so a list of a base type can mix records with
        // different templates.
        m_Prefabs[data.GetType()] = template;
        Refresh();
    }

    public void AddItems<T>(List<T>? data, Template template, bool animated = false)
        where T : class, ScrollBox2DataSource
    {
        Initialize();
        if (data is not { Count: > 0 } || m_Sorting)
            return;
        // The first record's type takes the new template even if it had one; further types in the
        // batch keep theirs if they are already known. InsertRange replaces it for each type
        // instead.
        m_Prefabs[data[0].GetType()] = template;
        foreach (T record in data)
            m_Prefabs.TryAdd(record.GetType(), template);
        m_Data.AddRange(MakeEntries(data, animated));
        Refresh();
    }

    public void Insert<T>(int index, T? data, Template template, bool animated = false)
        where T : class, ScrollBox2DataSource =>
        InsertRange<T>(index, data == null ? null : [data], template, animated);

    public void InsertRange<T>(int index, IReadOnlyCollection<T>? data, Template template, bool animated = false)
        where T : class, ScrollBox2DataSource
    {
        if (data == null || m_Sorting)
            return;
        Initialize();
        // An index equal to the count is valid and appends.
        if (index < 0 || index > m_Data.Count)
        {
            Log.Error($"Index out of range when trying to insert. Index: {index}, Count: {m_Data.Count}");
            return;
        }

        foreach (T record in data)
            m_Prefabs[record.GetType()] = template;
        m_Data.InsertRange(index, MakeEntries(data, animated));
        Refresh();
    }

    public void RemoveAt(int index)
    {
        // Indices outside the list are ignored, so a search that yields -1 changes nothing.
        if (m_Sorting || index < 0 || index >= m_Data.Count)
            return;
        Take(index);
        Refresh();
    }

    /// <summary>Removes the first matching entry.</summary>
    public void Remove(Predicate<ScrollBox2DataSource>? predicate)
    {
        if (predicate != null)
            RemoveAt(FindIndex(predicate));
    }

    public void Remove<T>(Predicate<T>? predicate)
        where T : class, ScrollBox2DataSource
    {
        if (predicate != null)
            RemoveAt(FindIndex(predicate));
    }

    public void RemoveAll(Predicate<ScrollBox2DataSource>? predicate)
    {
        if (predicate != null && !m_Sorting)
            RemoveMultiple(FindAll(predicate));
    }

    public void RemoveAll<T>(Predicate<T>? predicate)
        where T : class, ScrollBox2DataSource
    {
        // Records of other types never match, so they stay in the list.
        if (predicate != null)
            RemoveAll(data => data is T typed && predicate(typed));
    }

    /// <summary>Removes these records by reference; those not in the list are ignored.</summary>
    public void RemoveMultiple(IEnumerable<ScrollBox2DataSource> data)
    {
        Initialize();
        // Filled before the list changes, so data may be a lazy query over the same list.
        // Duplicates collapse: passing A twice for the list A, B, A still removes only the first
        // A.
        var gone = new HashSet<ScrollBox2DataSource>(data, ReferenceEqualityComparer.Instance);
        m_Data.RemoveAll(entry =>
        {
            // A record may be in the list twice; only one occurrence is removed.
            if (!gone.Remove(entry.ExternalData))
                return false;
            entry.CleanUp();
            return true;
        });
        Refresh();
    }

    /// <summary>Removes all entries and their rows, since the next entries may use another template.</summary>
    public void Clear()
    {
        Initialize();
        foreach (DataSourceInternal entry in m_Data)
            entry.CleanUp();
        m_Data.Clear();
        // Rows may already have been destroyed with the content's children, hence the check for
        // existence.
        foreach (ListItemInternal item in m_ScrollBoxItems.Values.SelectMany(static pool => pool).Where(static item => item.RectTransform.Exists()))
            World.Destroy(item.RectTransform.Object);
        m_ScrollBoxItems.Clear();
        // These indices refer to the entries just removed and would point past the end of the
        // empty list.
        m_VisibleIndices.Clear();
        CalculatePositionsAndContentSize();
    }

    /// <summary>Destroys all rows and any other children of the content. Visible entries get new rows on the next change.</summary>
    public void KillEverythingInTheContentBox()
    {
        Initialize();
        // Counts down so that the remaining indices stay right even if a destroyed child leaves
        // the parent at once.
        for (int i = m_ContentBox.ChildCount - 1; i >= 0; i--)
            World.Destroy(m_ContentBox.Child(i).Object);
    }

    /// <summary>Shows only matching entries; null shows all.</summary>
    public void ApplyFilter(Predicate<ScrollBox2DataSource>? filter)
    {
        Initialize();
        m_FilterFunction = filter;
        Refresh();
    }

    public void ClearFilter() => ApplyFilter(null);

    /// <summary>Call after records have changed their size.</summary>
    public void Rebuild()
    {
        Initialize();
        Refresh();
        DoScroll();
    }

    /// <summary>
    /// The number counts from 0 within the batch, not within the list, so the landing delays don't
    /// depend on where the batch is inserted.
    /// </summary>
    private static IEnumerable<DataSourceInternal> MakeEntries(IReadOnlyCollection<ScrollBox2DataSource> data, bool animated) =>
        data.Select((record, number) => new DataSourceInternal(record, Time.Now + LandingDelay(number, data.Count), animated));

    private void Take(int index)
    {
        m_Data[index].CleanUp();
        m_Data.RemoveAt(index);
    }

    private void Refresh()
    {
        // Has to come first, because new entries have no position until they are laid out.
        CalculatePositionsAndContentSize();
        ShowVisible();
    }
}
