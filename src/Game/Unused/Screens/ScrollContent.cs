namespace Ironvale.Game.UI;

/// <summary>
/// Arranges its items in equal cells, with a fixed number per row or column. Items are scaled to fit their cell and keep their aspect
/// ratio; the rectangle grows with its content.
/// </summary>
/// <remarks>Unused: retired in favour of ScrollBox2.</remarks>
public sealed class ScrollContent : Behaviour
{
    private readonly List<RectTransform> m_Content = [];
    private RectTransform m_Transform = null!;

    /// <summary>Cells per row; below 1, the number per column is used instead.</summary>
    [Authored] public int Width { get; set; } = -1;

    /// <summary>Cells per column.</summary>
    [Authored] public int Height { get; set; } = -1;

    public RectTransform GetRect() => m_Transform;

    /// <summary>The upper anchor of the last item.</summary>
    public Vector2 GetExtents() => m_Content.LastOrDefault()?.AnchorMax ?? Vector2.Zero;

    public void Add(RectTransform content)
    {
        content.SetParent(m_Transform, keepWorld: false);
        Apply(content);
    }

    /// <summary>Adds a copy of a source element, starting at the source's position.</summary>
    public RectTransform Instantiate(RectTransform source)
    {
        m_Transform = (RectTransform)Transform;
        RectTransform copy = World.Copy(source, source.Parent);
        copy.LocalScale = Vector3.One;
        copy.AnchoredPosition3D = source.AnchoredPosition3D;
        copy.OffsetMin = source.OffsetMin;
        copy.OffsetMax = source.OffsetMax;
        Apply(copy);
        return copy;
    }

    public void Expand(Vector2 size)
    {
        m_Transform.SetSize(Axis.Horizontal, m_Transform.Size.X + size.X);
        m_Transform.SetSize(Axis.Vertical, m_Transform.Size.Y + size.Y);
    }

    public int GetRowCount() => Width < 1 ? 1 : (m_Content.Count + Width - 1) / Width;

    /// <summary>Returns -1 for an item that is not in the content.</summary>
    public int GetContentRow(RectTransform content)
    {
        int index = m_Content.IndexOf(content);
        return index < 0 ? -1 : Width < 1 ? 0 : index / Width;
    }

    public void Clear()
    {
        foreach (RectTransform content in m_Content)
            World.Destroy(content.Object);
        m_Content.Clear();
    }

    protected override void WhenCreated() => m_Transform = (RectTransform)Transform;

    private void Apply(RectTransform content)
    {
        Vector2 size = content.Size, cell = CellFor(size);
        int number = m_Content.Count, row = 0, column = 0;
        content.SetParent(m_Transform);
        content.SetSize(Axis.Horizontal, cell.X);
        content.SetSize(Axis.Vertical, cell.Y);
        if (Width >= 1)
        {
            row = number / Width;
            column = number % Width;
            m_Transform.SetSize(Axis.Vertical, cell.Y * (row + 1));
        }
        else if (Height >= 1)
        {
            column = number / Height;
            row = number % Height;
            m_Transform.SetSize(Axis.Horizontal, cell.X * (column + 1));
        }

        content.AnchoredPosition = new Vector2(cell.X * column, -cell.Y * row);
        m_Content.Add(content);
    }

    private Vector2 CellFor(Vector2 size)
    {
        Vector2 own = m_Transform.Size;
        return Width >= 1 ? size * (own.X / Width / size.X)
            : Height >= 1 ? size * (own.Y / Height / size.Y)
            : size;
    }
}
