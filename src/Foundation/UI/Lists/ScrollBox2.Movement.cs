/*
 * Reorders the records and brings rows to their new places, at once or over several frames. Both
 * sorts go through SortData, which also recalculates the positions. During an animated sort
 * m_Sorting blocks other sorts, scroll handling and the per-frame update, so that only the routine
 * moves rows; EndAnimatedSort lifts the block and reports completion. New rows drop in separately:
 * SlamDown is called until their landing is complete.
 */
using System.Collections;

namespace Ironvale.Game;

/// <summary>Sorting, scrolling to an entry, and the drop-in animation of new rows.</summary>
public sealed partial class ScrollBox2
{
    private const float SLAM_DOWN_ANIMATION_DURATION = .18f;
    /// <summary>
    /// Seconds per added row: with 10 rows the last starts .4 s after the first.
    /// </summary>
    private const float DURATION_TO_FILL_PER_ELEMENT = .04f;
    /// <summary>
    /// An exponent below 1 makes the gaps between starts shrink. Of 5 rows, the middle one starts
    /// at .2 * .5^.8, about .115 s, and the last at .2 s.
    /// </summary>
    private const float ANIMATION_SPREAD_CURVE = .8f;

    /// <summary>True during an animated sort.</summary>
    private bool m_Sorting;
    private RoutineHandle? m_SortRoutine;
    private Action? m_SortDone;

    /// <summary>The scroll position is kept.</summary>
    public void Sort(Comparison<ScrollBox2DataSource> comparison)
    {
        Initialize();
        if (m_Sorting)
            return;
        SortData(comparison);
        foreach (DataSourceInternal entry in m_Data)
            entry.CleanUp();
        // The old indices point at different records after sorting, so they must be refreshed
        // before DoScroll gives rows to the visible entries.
        UpdateAndClearIndices();
        DoScroll();
    }

    /// <summary>Rows animate to their new positions.</summary>
    public void SortAnimated(Comparison<ScrollBox2DataSource> comparison, Action? onComplete = null)
    {
        Initialize();
        if (m_Sorting)
            return;
        m_Sorting = true;
        m_SortDone = onComplete;
        DisableScrolling();
        if (IsRunning)
        {
            m_SortRoutine = Run(MoveToNewPlaces(comparison));
            return;
        }

        // An inactive list runs no routines.
        SortData(comparison);
        // Rows aren't placed here; WhenEnabled does that through ShowVisible.
        EndAnimatedSort();
    }

    /// <summary>Centres an entry of a vertical list.</summary>
    public void ScrollToIndex(int index)
    {
        if (index < 0 || index >= m_Data.Count)
        {
            Log.Error($"Attempting to scroll to a ScrollBox2 index of data that doesn't exist, or index {index} is out of range");
            return;
        }

        if (m_Sorting)
            return;
        if (Layout != LayoutType.Vertical)
            Log.Warning($"ScrollToIndex not yet implemented for layout type {Layout}");
        else if (m_Data[index].Position is { } position)
            ScrollTo(m_ContentBoxSize.Y - position.Y - ContentSize.Y);
        UpdateAndClearIndices();
        DoScroll();
    }

    /// <param name="height">Measured from the content's lower edge.</param>
    private void ScrollTo(float height)
    {
        float window = m_RectTransform.Size.Y, room = m_ContentBoxSize.Y - window;
        // Puts the given height in the middle of the window. With content 1000, window 400 and
        // height 500, the result is (500 - 200) / 600 = .5. Clamping stops at the ends, and
        // content that fits is left alone, which also avoids dividing by zero.
        if (room > 0)
            m_ScrollRect.Position = m_ScrollRect.Position with { Y = Maths.Clamp01((height - window / 2) / room) };
    }

    private IEnumerator MoveToNewPlaces(Comparison<ScrollBox2DataSource> comparison)
    {
        // Must be taken before SortData overwrites the positions.
        var startPositions = m_Data.Where(static entry => entry.Position != null).ToDictionary(static entry => entry, static entry => entry.Position!.Value);
        HashSet<DataSourceInternal> movingItems = [.. m_VisibleIndices.Select(index => m_Data[index])];
        SortData(comparison);
        // Hidden rows aren't released yet, so that those leaving the view can be seen moving out.
        // ShowVisible releases them after the loop.
        FindVisible();
        foreach (int index in m_VisibleIndices)
        {
            movingItems.Add(m_Data[index]);
            if (!HasListItem(m_Data[index]))
                SetupInternalDataSource(m_Data[index]);
        }

        // Progress per second: .35 s gives about 2.9. A time of zero gives 1000, which normally
        // finishes in a single step.
        float delta = AnimatedSortTime > 0 ? 1 / AnimatedSortTime : 1000, lerp = 0;
        while (lerp < 1)
        {
            lerp += delta * Time.Step;
            float share = AnimatedSortCurve.Evaluate(lerp);
            foreach (DataSourceInternal entry in movingItems)
            {
                // An entry without a start position stands still at its end. Half the size is
                // added because a row's pivot is its centre.
                if (entry.Position is { } end && HasListItem(entry))
                    entry.ListItem!.MoveTo(Vector2.Lerp(startPositions.GetValueOrDefault(entry, end), end, share) + entry.Size / 2);
            }

            yield return null;
        }

        ShowVisible();
        EndAnimatedSort();
    }

    private void EndAnimatedSort()
    {
        m_Sorting = false;
        EnableScrolling();
        Action? done = m_SortDone;
        // Cleared before the call, so that a callback which starts another animated sort doesn't
        // lose the new callback.
        m_SortDone = null;
        done?.Invoke();
    }

    private void SortData(Comparison<ScrollBox2DataSource> comparison)
    {
        // List.Sort is not stable: records that compare as equal may swap places.
        m_Data.Sort((one, other) => comparison(one.ExternalData, other.ExternalData));
        CalculatePositionsAndContentSize();
    }

    /// <summary>Staggers the drop-in animation of new rows.</summary>
    /// <param name="number">The row's index among those added together.</param>
    /// <param name="count">The number added together.</param>
    private static double LandingDelay(int number, int count) =>
        count < 2 ? 0 : DURATION_TO_FILL_PER_ELEMENT * count * MathF.Pow((float)number / (count - 1), ANIMATION_SPREAD_CURVE);

    private static void SlamDown(DataSourceInternal entry)
    {
        // Stays 0 until LandsAt, then reaches .5 after .09 s and 1 after .18 s, when the entry
        // stops being animated.
        float share = Maths.Clamp01((float)(Time.Now - entry.LandsAt) / SLAM_DOWN_ANIMATION_DURATION);
        entry.ListItem?.Land(share);
        entry.Animated = share < 1;
    }
}
