using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Barrels, bars or coins that fall onto a heap one after another, as large as its rectangle allows.</summary>
public sealed class ResourcePile : Behaviour
{
    private const int WIDEST_ROW = 3;

    /// <summary>How far pieces of a row and the rows stand apart, as shares of a piece.</summary>
    private const float ASIDE = .66f, ABOVE = .44f;

    private int m_Count;
    private float m_Time;

    /// <summary>As many as the largest heap has, from the lowest row up.</summary>
    [Authored] public Image[] Pieces { get; private set; } = [];

    /// <summary>Optional; takes the place of a heap without pieces.</summary>
    [Authored] public SceneObject? Empty { get; private set; }

    /// <summary>Lies on the lower edge of its rectangle, not in its middle.</summary>
    [Authored] public bool Stands { get; private set; }

    /// <summary>Seconds before the first piece falls.</summary>
    [Authored] public float Delay { get; private set; }

    /// <summary>Seconds between two pieces.</summary>
    [Authored] public float Interval { get; private set; } = .1f;

    /// <summary>The height above its place in pieces, by seconds.</summary>
    [Authored] public Curve Fall { get; private set; } = Curve.Constant(0);

    /// <param name="type">What lies on the heap.</param>
    /// <param name="share">Of the largest heap. Anything above 0 is at least one piece.</param>
    public void Show(CurrencyType type, float share)
    {
        m_Count = share > 0 ? Math.Clamp((int)MathF.Round(share * Pieces.Length), 1, Pieces.Length) : 0;
        foreach (Image piece in Pieces)
        {
            piece.Sprite = SpriteLoader.GetPiece(type);
            piece.Object.Active = false;
        }

        Object.Active = m_Count > 0;
        Empty?.Active = m_Count == 0;
        Restart();
    }

    protected override void WhenEnabled() => Restart();

    protected override void EachFrame()
    {
        if (m_Time > Delay + Interval * m_Count + Fall.Length)
            return;
        m_Time += Time.Step;
        Arrange();
    }

    private void Restart()
    {
        m_Time = 0;
        Arrange();
    }

    private void Arrange()
    {
        int rows = m_Count <= WIDEST_ROW ? 1 : m_Count < WIDEST_ROW * 2 ? 2 : 3;
        float wide = 1 + ASIDE * (Math.Min(m_Count, WIDEST_ROW) - 1), high = 1 + ABOVE * (rows - 1);
        Vector2 room = ((RectTransform)Transform).Rect.Size;
        float size = MathF.Min(room.X / wide, room.Y / high), ground = Stands ? 0 : (room.Y - high * size) / 2;
        int row = 0, place = 0;
        for (int i = 0; i < m_Count; i++)
        {
            int inRow = Math.Min(WIDEST_ROW - row, m_Count - i + place);
            Place(i, size, new Vector2((place - (inRow - 1) / 2f) * ASIDE * size, ground + row * ABOVE * size));
            if (++place < inRow)
                continue;
            place = 0;
            row++;
        }
    }

    private void Place(int index, float size, Vector2 place)
    {
        float time = m_Time - Delay - index * Interval;
        Image piece = Pieces[index];
        piece.Object.Active = time >= 0;
        piece.Rect.SizeDelta = new Vector2(size);
        piece.Rect.AnchoredPosition = place + new Vector2(0, Fall.Evaluate(time) * size);
    }
}
