namespace Ironvale.Game;

/// <summary>
/// A virtualized list of any length: only visible entries have rows. Entries are records; each record type has a row template, and rows
/// that scroll out are reused.
/// </summary>
public sealed partial class ScrollBox2 : Behaviour
{
    private readonly List<DataSourceInternal> m_Data = [];

    /// <summary>In ascending order.</summary>
    private readonly List<int> m_VisibleIndices = [];

    /// <summary>By record type.</summary>
    private readonly Dictionary<Type, List<ListItemInternal>> m_ScrollBoxItems = [];
    private readonly Dictionary<Type, Template> m_Prefabs = [];
    private Predicate<ScrollBox2DataSource>? m_FilterFunction;

    /// <summary>The viewport's upper left corner within the content, with y down.</summary>
    private Vector2 m_ContentOffset;
    private Vector2 m_ContentBoxSize;
    private Rect m_LastViewportSize;
    private ScrollView m_ScrollRect = null!;
    private RectTransform m_ContentBox = null!;
    private RectTransform m_RectTransform = null!;
    private bool m_Initialized;

    public delegate void OnScrollDelegate(ScrollBox2DataSource centerItemData);

    /// <summary>Raised with the entry nearest to the centre of the viewport whenever the list scrolls.</summary>
    public event OnScrollDelegate? onScroll;

    public enum LayoutType
    {
        Vertical,
        Horizontal,
        Grid,
    }

    public enum Direction
    {
        Vertical,
        Horizontal,
        Both,
    }

    /// <summary>Space around the entries: left, bottom, right, top.</summary>
    [Authored] public Vector4 Padding { get; private set; }

    /// <summary>The default size of an entry.</summary>
    [Authored] public Vector2 ContentSize { get; private set; } = new(100);

    [Authored] public Vector2 Spacing { get; private set; }

    [Authored] public LayoutType Layout { get; private set; }

    /// <summary>The directions in which a grid scrolls.</summary>
    [Authored] public Direction GridDirection { get; private set; }

    /// <summary>Only used by grids.</summary>
    [Authored] public int Columns { get; private set; } = 2;

    /// <summary>A vertical list that doesn't fill the viewport rests on its lower edge.</summary>
    [Authored] public bool StartsAtBottom { get; private set; }

    /// <summary>Clips rows to the viewport.</summary>
    [Authored] public bool UseMask { get; private set; }

    [Authored] public float AnimatedSortTime { get; private set; } = .35f;

    [Authored] public Curve AnimatedSortCurve { get; private set; } = Curve.EaseInOut;

    public Vector2 ContentBoxSize => m_ContentBoxSize;

    public ScrollView ScrollRect => m_ScrollRect;

    public Direction ScrollDirection => Layout switch
    {
        LayoutType.Vertical => Direction.Vertical,
        LayoutType.Horizontal => Direction.Horizontal,
        _ => GridDirection,
    };

    protected override void WhenCreated() => Initialize();

    protected override void WhenEnabled()
    {
        m_ScrollRect.Changed.Add(OnScroll);
        ShowVisible();
    }

    /// <summary>Finishes an animated sort immediately.</summary>
    protected override void WhenDisabled()
    {
        m_ScrollRect.Changed.Remove(OnScroll);
        if (!m_Sorting)
            return;
        m_SortRoutine?.Stop();
        EndAnimatedSort();
    }

    protected override void EachFrame()
    {
        if (m_Sorting)
            return;
        if (m_LastViewportSize != m_RectTransform.Rect)
        {
            m_LastViewportSize = m_RectTransform.Rect;
            if (StartsAtBottom)
                CalculatePositionsAndContentSize();
            ShowVisible();
        }

        foreach (int index in m_VisibleIndices)
        {
            if (m_Data[index].Animated)
                SlamDown(m_Data[index]);
        }
    }

    /// <summary>Edits may come before the object is active for the first time.</summary>
    private void Initialize()
    {
        if (m_Initialized)
            return;
        m_Initialized = true;
        m_RectTransform = (RectTransform)Transform;
        m_LastViewportSize = m_RectTransform.Rect;
        MakeWindow();
        m_ScrollRect = Object.Get<ScrollView>() ?? Object.Add<ScrollView>();
        m_ScrollRect.Viewport ??= m_RectTransform;
        m_ScrollRect.Content ??= (RectTransform)World.CreateRect("ContentBox").Transform;
        m_ContentBox = m_ScrollRect.Content;
        m_ContentBox.SetParent(m_ScrollRect.Viewport, keepWorld: false);
        SetupAnchorPoints(m_ContentBox, centerPivot: false);
        EnableScrolling();
        CalculatePositionsAndContentSize();
    }

    /// <summary>An invisible element must catch the pointer between the rows.</summary>
    private void MakeWindow()
    {
        Image image = Object.Get<Image>() ?? Object.Add<Image>();
        image.Color = Color.White with { A = 0 };
        if (UseMask && Object.Get<Mask>() == null)
            Object.Add<Mask>();
    }

    private static void SetupAnchorPoints(RectTransform rect, bool centerPivot)
    {
        rect.LocalRotation = Quaternion.Identity;
        rect.LocalScale = Vector3.One;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.Pivot = centerPivot ? new Vector2(.5f) : new Vector2(0, 1);
        rect.AnchoredPosition3D = Vector3.Zero;
    }

    private void EnableScrolling()
    {
        m_ScrollRect.Vertical = ScrollDirection is Direction.Vertical or Direction.Both;
        m_ScrollRect.Horizontal = ScrollDirection is Direction.Horizontal or Direction.Both;
    }

    private void DisableScrolling()
    {
        m_ScrollRect.Vertical = m_ScrollRect.Horizontal = false;
        m_ScrollRect.Velocity = Vector2.Zero;
    }
}
