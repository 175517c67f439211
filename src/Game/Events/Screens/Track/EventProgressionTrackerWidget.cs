/*
 * Builds one page per display group and moves the view between them. Setup comes first, since the
 * rest works on the groups and pages it stores. An arrow click or the release of a drag picks a
 * target page, StartScrolling notes where the view stands, and EachFrame then calls
 * ContinueScrolling until the duration is over. While the timer runs, the scroll view is disabled
 * and drags are not evaluated.
 */
using System.Diagnostics.CodeAnalysis;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>A track's rewards on pages that scroll sideways, one for each display group, with the final reward beside them.</summary>
public sealed class EventProgressionTrackerWidget : Behaviour
{
    [Authored] private ScrollView m_ScrollRect = null!;
    [Authored] private float m_ScrollDuration = .25f;
    [Authored] private Curve m_ScrollCurve = Curve.EaseInOut;
    [Authored] private EventProgressionProgressBar m_ProgressBarExample = null!;
    [Authored] private Button m_LeftButton = null!;
    [Authored] private Button m_RightButton = null!;

    /// <summary>
    /// In the order of m_DisplayGroups: the page at index i shows the group at index i, which
    /// TryGetProgressBar relies on.
    /// </summary>
    private readonly List<EventProgressionProgressBar> m_ProgressBars = [];
    private int[] m_DisplayGroups = [];
    /// <summary>
    /// The page being scrolled to, set when a scroll starts; a second quick click on an arrow
    /// therefore counts from the target.
    /// </summary>
    private int m_CurrentPageIndex;
    /// <summary>
    /// Seconds since the scroll began; null when none is running.
    /// </summary>
    private float? m_NormalizedPositionTimer;
    private float m_StartNormalizedPosition;
    private bool m_WasDragging;

    [Authored] public EventProgressionRewardWidget FinalRewardWidget { get; private set; } = null!;

    public bool IsScrolling => m_NormalizedPositionTimer != null;

    private float Position
    {
        get => m_ScrollRect.Position.X;
        set => m_ScrollRect.Position = m_ScrollRect.Position with { X = value };
    }

    /// <summary>These pages have no animation for collecting; the hub's tracker has.</summary>
    public static void StartRewardCollectionSequence(Action? onComplete) => onComplete?.Invoke();

    public void Setup(ProgressionComponent track)
    {
        m_ProgressBars.DestroyRows();
        // A scroll cut short by a new Setup would leave the view disabled, so the timer and the
        // view are reset together.
        m_NormalizedPositionTimer = null;
        m_ScrollRect.Enabled = true;
        m_DisplayGroups = ProgressionRewardDB.Instance.GetDisplayGroupIndices(track.ID);
        if (m_DisplayGroups.Length == 0)
        {
            Log.Error($"Could not find any ProgressionReward display groups for event {track.ID}");
            return;
        }

        foreach (int group in m_DisplayGroups)
        {
            EventProgressionProgressBar page = m_ScrollRect.AddRow(m_ProgressBarExample);
            page.Object.Active = true;
            page.Setup(track.ID, group, isNarrow: group != m_DisplayGroups[^1], ShowTooltip);
            m_ProgressBars.Add(page);
        }

        SnapToIndex(0);
        UpdateButtons();
        FinalRewardWidget.Setup(track.GetRewards()[^1], ShowTooltip);
    }

    /// <summary>
    /// Three pages lie at 0, .5 and 1. A single page lies at 0, which also avoids dividing by zero.
    /// </summary>
    public float GetNormalizedPositionAtIndex(int index) => m_DisplayGroups.Length > 1 ? index / (m_DisplayGroups.Length - 1f) : 0;

    public void ScrollToIndex(int index, bool updateButtons = false)
    {
        if (index != m_CurrentPageIndex)
            StartScrolling(index);
        if (updateButtons)
            UpdateButtons();
    }

    public void SnapToIndex(int index)
    {
        m_CurrentPageIndex = index;
        Position = GetNormalizedPositionAtIndex(index);
    }

    public void ZeroOutAllProgressBars() => m_ProgressBars.ForEach(static page => page.SetProgressBarValue(0));

    public bool TryGetProgressBar(int displayGroup, [NotNullWhen(true)] out EventProgressionProgressBar? page)
    {
        // IndexOf gives -1 for an unknown group, and ElementAtOrDefault turns that into null
        // instead of throwing.
        page = m_ProgressBars.ElementAtOrDefault(Array.IndexOf(m_DisplayGroups, displayGroup));
        return page != null;
    }

    public RectTransform GetFinalRewardTransform() => (RectTransform)FinalRewardWidget.Transform;

    public Vector3 GetFinalRewardScreenPosition() => Tips.Above(GetFinalRewardTransform());

    public void MarkFinalRewardCollected() => FinalRewardWidget.ShowCollected(true);

    protected override void WhenCreated()
    {
        m_LeftButton.Clicked.Add(() => ScrollToIndex(Math.Max(0, m_CurrentPageIndex - 1), updateButtons: true));
        m_RightButton.Clicked.Add(() => ScrollToIndex(Math.Min(m_DisplayGroups.Length - 1, m_CurrentPageIndex + 1), updateButtons: true));
    }

    protected override void EachFrame()
    {
        if (m_NormalizedPositionTimer is { } elapsed)
        {
            ContinueScrolling(elapsed + Time.Step);
        }
        else if (m_WasDragging && !m_ScrollRect.IsDragging() && m_DisplayGroups.Length > 0)
        {
            // Picks the nearest page: of three, a release at .3 is .3, .2 and .7 away and goes to
            // index 1. ScrollToIndex won't do here, as it ignores the current page, to which a
            // short drag must still slide back.
            StartScrolling(Enumerable.Range(0, m_DisplayGroups.Length).MinBy(page => MathF.Abs(GetNormalizedPositionAtIndex(page) - Position)));
            UpdateButtons();
        }

        // Stored last, so that the check above sees the previous frame's value and notices the
        // release.
        m_WasDragging = m_ScrollRect.IsDragging();
    }

    /// <summary>
    /// The optional position keeps RewardBar.ShowTooltip from converting to an Action with one
    /// parameter; this overload leaves it null.
    /// </summary>
    private static void ShowTooltip(EventReward reward) => RewardBar.ShowTooltip(reward);

    private void StartScrolling(int index)
    {
        m_CurrentPageIndex = index;
        m_StartNormalizedPosition = Position;
        m_NormalizedPositionTimer = 0;
        m_ScrollRect.Enabled = false;
    }

    private void ContinueScrolling(float elapsed)
    {
        // A duration of 0 is done at once, so the division below is never reached with it. With
        // .25, an elapsed .1 gives the curve .4.
        bool isDone = elapsed >= m_ScrollDuration;
        float share = m_ScrollCurve.Evaluate(isDone ? 1 : elapsed / m_ScrollDuration);
        Position = Maths.Lerp(m_StartNormalizedPosition, GetNormalizedPositionAtIndex(m_CurrentPageIndex), share);
        m_NormalizedPositionTimer = isDone ? null : elapsed;
        m_ScrollRect.Enabled = isDone;
    }

    private void UpdateButtons()
    {
        m_LeftButton.Object.Active = m_CurrentPageIndex > 0;
        m_RightButton.Object.Active = m_CurrentPageIndex < m_DisplayGroups.Length - 1;
    }
}
