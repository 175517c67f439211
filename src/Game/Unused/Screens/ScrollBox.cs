/*
 * Lays out rectangles as a grid inside a masked scroll view that it builds on its own object.
 * Initialize creates the content box once, and each public method runs it first, so items can be
 * added before WhenCreated. AddItem and RemoveItem change ContentList and then call Sort, which
 * works out every cell afresh from the list order. Cell sizes come from the items, so these must
 * share one size.
 */
namespace Ironvale.Game.UI;

/// <summary>
/// A short list that owns its rectangles and lays them out in rows of equal cells. Use <see cref="ScrollBox2"/> for long lists.
/// </summary>
/// <remarks>Unused: retired in favour of ScrollBox2.</remarks>
public sealed class ScrollBox : Behaviour
{
    private RectTransform m_ContentBox = null!;
    private RectTransform m_RectTransform = null!;
    private ScrollView m_ScrollRect = null!;
    private bool m_Initialized;

    [Authored] public bool ScrollableHorizontal { get; private set; } = true;

    [Authored] public bool ScrollableVertical { get; private set; }

    /// <summary>The initial content.</summary>
    [Authored] public List<RectTransform> ContentList { get; private set; } = [];

    [Authored] public bool SingleLine { get; private set; }

    public void AddItem(RectTransform rt)
    {
        Initialize();
        rt.SetParent(m_ContentBox);
        SyncAnchorPoints(rt);
        ContentList.Add(rt);
        Sort();
    }

    public void RemoveItem(RectTransform rt)
    {
        Initialize();
        ContentList.Remove(rt);
        // The object is destroyed even if the item was not in the list.
        World.Destroy(rt.Object);
        Sort();
    }

    public void Clear()
    {
        Initialize();
        foreach (RectTransform rt in ContentList)
            World.Destroy(rt.Object);
        ContentList.Clear();
    }

    /// <summary>Null if the index is out of range.</summary>
    public RectTransform? GetItem(int i)
    {
        Initialize();
        return ContentList.ElementAtOrDefault(i);
    }

    protected override void WhenCreated() => Initialize();

    private void Initialize()
    {
        if (m_Initialized)
            return;
        m_Initialized = true;
        m_RectTransform = (RectTransform)Transform;
        m_ContentBox = (RectTransform)World.CreateRect("ContentBox", m_RectTransform).Transform;
        SyncAnchorPoints(m_ContentBox);
        m_ContentBox.LocalScale = Vector3.One;
        Object.Add<Image>().Color = Color.White with { A = 0 };
        Object.Add<Mask>();
        m_ScrollRect = Object.Add<ScrollView>();
        m_ScrollRect.Content = m_ContentBox;
        m_ScrollRect.Horizontal = ScrollableHorizontal;
        m_ScrollRect.Vertical = ScrollableVertical;
    }

    /// <summary>Anchors it to the upper left corner without changing its size.</summary>
    private static void SyncAnchorPoints(RectTransform rect)
    {
        // The size is read before the anchors move, because SizeDelta is relative to them. Once
        // both anchors coincide, SizeDelta equals the size, which lets Sort use it as the cell
        // size.
        Vector2 size = rect.Size;
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.AnchoredPosition3D = Vector3.Zero;
        rect.SizeDelta = size;
    }

    private void Sort()
    {
        if (ContentList.Count == 0)
        {
            m_ContentBox.SizeDelta = Vector2.Zero;
            return;
        }

        Vector2 first = ContentList[0].SizeDelta;
        // A box 320 wide with items 100 wide takes Round(3.2) = 3 per line. The minimum of 1
        // prevents a division by zero when an item is far wider than the box.
        int perLine = SingleLine ? ContentList.Count : Math.Max(1, Maths.Round(m_RectTransform.Size.X / ContentList[0].Size.X));
        bool isSideways = !SingleLine && ScrollableHorizontal && !ScrollableVertical;
        for (int i = 0; i < ContentList.Count; i++)
        {
            RectTransform rt = ContentList[i];
            int column = i % perLine, row = i / perLine;
            rt.LocalScale = Vector3.One;
            // With 3 per line, the item at index 4 has column 1 and row 1, so it sits one cell
            // right and one down; y is negative because the anchor is at the top.
            rt.AnchoredPosition = rt.SizeDelta * (isSideways ? new Vector2(row, -column) : new Vector2(column, -row));
        }

        m_ContentBox.SizeDelta = first * new Vector2(perLine, (ContentList.Count + perLine - 1) / perLine);
    }
}
