/*
 * Keeps rows only for entries that touch the viewport. FindVisible collects their indices and
 * stamps them, ReleaseHidden frees rows whose entry lacks the current stamp, and then DoScroll or
 * UpdateVisiblePositions gives rows to entries without one. Releasing comes before assigning, so
 * that freed rows can be reused at once. Rows come from a pool per record type, which grows only
 * when it has no free row.
 */
namespace Ironvale.Game;

/// <summary>Assigns rows to visible entries and releases those of hidden ones.</summary>
public sealed partial class ScrollBox2
{
    /// <summary>
    /// Number of the latest visibility pass. Raising it makes all earlier stamps outdated without
    /// touching the entries.
    /// </summary>
    private int m_Look;

    /// <summary>
    /// As y points down, Top, the larger y, is the lower edge on screen.
    /// </summary>
    private Rect Viewport => new(m_ContentOffset.X, m_ContentOffset.Y, m_RectTransform.Size.X, m_RectTransform.Size.Y);

    /// <summary>Touching edges count.</summary>
    private static bool RectsIntersect(in Rect r1, Vector2 position, Vector2 size) =>
        position.X <= r1.Right && position.X + size.X >= r1.X && position.Y <= r1.Top && position.Y + size.Y >= r1.Y;

    private void ShowVisible()
    {
        UpdateAndClearIndices();
        UpdateVisiblePositions();
    }

    /// <summary>Also releases the rows of entries that others pushed out of view.</summary>
    private void UpdateAndClearIndices()
    {
        FindVisible();
        ReleaseHidden();
    }

    private void FindVisible()
    {
        m_Look++;
        m_VisibleIndices.Clear();
        Rect viewport = Viewport;
        for (int i = 0; i < m_Data.Count; i++)
        {
            DataSourceInternal entry = m_Data[i];
            if (entry.Position is not { } position || !RectsIntersect(viewport, position, entry.Size))
                continue;
            entry.SeenIn = m_Look;
            m_VisibleIndices.Add(i);
        }
    }

    private void ReleaseHidden()
    {
        // Goes through the rows instead of the records, so the cost depends on the rows made and
        // not on the length of the list.
        foreach (List<ListItemInternal> pool in m_ScrollBoxItems.Values)
        {
            foreach (ListItemInternal item in pool)
            {
                if (item.DataSource is { } entry && entry.SeenIn != m_Look)
                    entry.CleanUp();
            }
        }
    }

    private void UpdateVisiblePositions()
    {
        foreach (int index in m_VisibleIndices)
        {
            if (HasListItem(m_Data[index]))
                UpdateInternalDataSourcePosition(m_Data[index]);
            else
                SetupInternalDataSource(m_Data[index]);
        }
    }

    private void DoScroll()
    {
        DataSourceInternal? centre = null;
        float nearest = float.MaxValue;
        Vector2 middle = Viewport.Center;
        foreach (int index in m_VisibleIndices)
        {
            DataSourceInternal entry = m_Data[index];
            if (!HasListItem(entry))
            {
                // Scrolling must not wait for rows that would drop in later.
                entry.Animated = false;
                SetupInternalDataSource(entry);
            }

            float distance = Vector2.DistanceSquared(entry.Position!.Value, middle);
            // On a tie the entry with the lower index wins.
            if (centre != null && distance >= nearest)
                continue;
            nearest = distance;
            centre = entry;
        }

        // Raised after the loop, so that handlers find the visible rows filled. Nothing is raised
        // when no entry is visible.
        if (centre != null)
            onScroll?.Invoke(centre.ExternalData);
    }

    private void OnScroll(Vector2 position)
    {
        if (m_Sorting)
            return;
        // The scroll position's y is 1 at the top, hence the flip. With content 1000 and window
        // 400 high, y = .75 gives an offset of .25 * 600 = 150.
        m_ContentOffset = new Vector2(position.X, 1 - position.Y) * (m_ContentBoxSize - m_RectTransform.Size);
        UpdateAndClearIndices();
        DoScroll();
    }

    /// <summary>
    /// A row whose object was destroyed counts as missing, so the entry gets another.
    /// </summary>
    private static bool HasListItem(DataSourceInternal entry) => entry.ListItem is { } item && item.RectTransform.Exists();

    private void SetupInternalDataSource(DataSourceInternal entry)
    {
        ListItemInternal item = GetAvailableListItem(entry.ExternalData.GetType(), entry.ExternalData.ListItemType);
        entry.ListItem = item;
        item.DataSource = entry;
        // A record that fails to fill its row is logged, and the row is still placed and shown, so
        // the remaining entries get theirs.
        try
        {
            item.ExternalListItem?.Fill(entry.ExternalData);
        }
        catch (Exception error)
        {
            Log.Error($"Caught exception invoking Setup method on {entry.ExternalData.ListItemType.Name}: {error}");
        }

        UpdateInternalDataSourcePosition(entry);
        // A reused row may have been released in mid-drop, so it is reset to landed before a new
        // drop begins. It is activated last, once it is in place.
        item.Land(1);
        if (entry.Animated)
            SlamDown(entry);
        item.RectTransform.Object.Active = true;
    }

    private static void UpdateInternalDataSourcePosition(DataSourceInternal entry)
    {
        if (entry.Position is not { } position || entry.ListItem is not { } item)
            return;
        item.MoveTo(position + entry.Size / 2);
        item.RectTransform.SizeDelta = entry.Size;
    }

    private ListItemInternal GetAvailableListItem(Type kind, Type listItemType)
    {
        if (!m_ScrollBoxItems.TryGetValue(kind, out List<ListItemInternal>? pool))
            m_ScrollBoxItems.Add(kind, pool = []);
        // Destroyed rows must go first, or the search below could hand one out.
        pool.RemoveAll(static item => !item.RectTransform.Exists());
        if (pool.Find(static item => item.DataSource == null) is { } free)
            return free;
        ListItemInternal made = CreateListItem(kind, listItemType);
        pool.Add(made);
        return made;
    }

    private ListItemInternal CreateListItem(Type kind, Type listItemType)
    {
        // Throws if the record type has no template registered.
        var rect = (RectTransform)World.Copy(m_Prefabs[kind], m_ContentBox).Transform;
        SetupAnchorPoints(rect, centerPivot: true);
        rect.SizeDelta = ContentSize;
        // Without a matching component the row has no ExternalListItem; it is shown but never
        // filled.
        return new ListItemInternal(rect.Object.Get(listItemType) as ScrollBox2ListItem, rect);
    }
}
