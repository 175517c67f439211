/*
 * Builds a scene with two independent halves for trying out lists and dragging. On the left,
 * buttons refill, turn, extend or scroll a ScrollBox2 of Leader entries, all through the shared
 * m_List and m_Row. On the right, SquadCard objects can be dragged to SquadSlot objects, matched
 * by their kind. Open loads the skin before it builds anything, and AddList must run before Fill,
 * which needs the list and its row template.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A leaderboard of twenty or ten thousand rows, and cards to drag into slots.</summary>
public sealed class Lists : IDeveloperScene
{
    /// <summary>
    /// FEW also serves as a threshold: Fill animates only at exactly this count, and "Run" picks
    /// its speed by it.
    /// </summary>
    private const int FEW = 20, MANY = 10_000;
    /// <summary>
    /// Scroll speed for a long list. A list of FEW rows scrolls 10,000 / 20 = 500 times as fast, at
    /// .4, because the same share of its length covers far fewer rows.
    /// </summary>
    private const float SPEED = .0008f;

    /// <summary>
    /// A card's kind is the category it offers to the slots, so it has to be spelt as in s_Slots.
    /// </summary>
    private static readonly (string Name, string Kind)[] s_Cards =
        [("Hero_Grannik", "hero"), ("Troop_Deckhand", "unit"), ("Veh_Trundle", "unit"), ("Hero_Ottoline", "hero")];

    private static readonly (string Title, string Kind)[] s_Slots = [("Hero", "hero"), ("Squad", "unit"), ("Squad", "unit"), ("Locked", "")];

    private ScrollBox2 m_List = null!;
    private Template m_Row = null!;
    private Text m_Middle = null!;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform ground = Kit.AddGround("Lists");
        AddList(ground);
        AddButtons(ground);
        AddCards(ground);
        AddSlots(ground);
        Fill(MANY);
    }

    /// <summary>
    /// Creates the panel, the list inside it and the label above it, and sets m_Row, which each
    /// later insertion passes to the list.
    /// </summary>
    private void AddList(RectTransform ground)
    {
        RectTransform panel = Kit.Over(ground, "Panel", 24, 24, 0, 138);
        // Ties the panel to the left edge, so that it stretches in height only and the size set
        // next is its full width. Its centre then goes to 24 + 306 = 330, which leaves a margin of
        // 24.
        panel.AnchorMax = new Vector2(0, 1);
        panel.SizeDelta = panel.SizeDelta with { X = 612 };
        panel.AnchoredPosition = panel.AnchoredPosition with { X = 24 + 612 / 2f };
        Kit.ShowPanel(panel);
        m_Row = Resources.Load<Template>("Developer/LeaderRow")!;
        m_List = World.Copy(Resources.Load<Template>("Developer/LeaderList")!, panel).Get<ScrollBox2>()!;
        var window = (RectTransform)m_List.Transform;
        window.Fill();
        window.OffsetMin = new Vector2(18, 20);
        window.OffsetMax = new Vector2(-14, -18);
        m_Middle = Kit.Write(Kit.Place(ground, "Middle", Align.UpperLeft, 200, -22, 420, 44), "", "Strong", 17, Skin.Inks.Muted, Align.Right);
        // The list reports an entry at each scroll. The cast holds because only Leader entries are
        // ever added here.
        m_List.onScroll += data => m_Middle.Value = $"{Core.Util.FormatNumber(m_List.GetCount())} entries, in the middle: {((Leader)data).Place}";
    }

    /// <summary>
    /// The actions read m_List when clicked, not when the buttons are made, so "Run" goes by the
    /// current number of rows.
    /// </summary>
    private void AddButtons(RectTransform ground)
    {
        (string, Action)[] buttons =
        [
            (Core.Util.FormatNumber(FEW), () => Fill(FEW)),
            (Core.Util.FormatNumber(MANY), () => Fill(MANY)),
            ("Turn", Turn),
            ("Add 3", () => m_List.InsertRange(0, Leader.Invent(1, 3), m_Row, animated: true)),
            ("Run", () => m_List.ScrollRect.ScrollToVertical(0, m_List.GetCount() > FEW ? SPEED : SPEED * MANY / FEW)),
        ];
        // A step of 121 leaves 9 units between buttons 112 wide: they start at 24, 145, 266, 387
        // and 508.
        for (int i = 0; i < buttons.Length; i++)
        {
            RectTransform button = Kit.Place(ground, "Button" + i, Align.UpperLeft, 24 + i * 121, -78, 112, 50);
            Kit.MakeButton(button, "Secondary", buttons[i].Item2);
            Kit.Label(button, buttons[i].Item1, Skin.Inks.Text);
        }
    }

    /// <summary>
    /// Replaces all entries, then returns to vertical position 1, the opposite end from the 0 to
    /// which "Run" scrolls, so that a new list doesn't open at the old position.
    /// </summary>
    private void Fill(int count)
    {
        m_List.Clear();
        m_List.AddItems(Leader.Invent(1, count), m_Row, animated: count == FEW);
        m_List.ScrollRect.Position = Vector2.One;
        m_List.Rebuild();
    }

    /// <summary>
    /// Reverses the order by comparing the first place with the last, so no direction has to be
    /// remembered. With 1 to 20 in ascending order, way is -1, the comparison of 1 with 2 gives 1,
    /// and 1 moves behind 2. The list must not be empty.
    /// </summary>
    private void Turn()
    {
        int way = m_List.GetData<Leader>(0)!.Place < m_List.GetData<Leader>(m_List.GetCount() - 1)!.Place ? -1 : 1;
        m_List.SortAnimated((one, other) => way * (((Leader)one).Place - ((Leader)other).Place));
    }

    /// <summary>
    /// Fills the row with cards from s_Cards. The frame that marks a gap is built first, in a store
    /// that is switched off so that it stays out of sight.
    /// </summary>
    private static void AddCards(RectTransform ground)
    {
        RectTransform store = Kit.Place(ground, "Store", Align.UpperLeft, 0, 0, 0, 0);
        store.Object.Active = false;
        RectTransform gap = Kit.Place(store, "Gap", Align.UpperLeft, 0, 0, 128, 178);
        Kit.Show(gap, "Card_Empty");
        RectTransform row = MakeRow(ground, "Cards", -440);
        foreach ((string name, string kind) in s_Cards)
        {
            SceneObject card = World.Copy(Resources.Load<Template>("Kit/CardFrame")!, row);
            Sprite? portrait = Resources.Find<Sprite>(name + "_Image01");
            card.Transform.FindDeep("Portrait")!.Object.Get<Image>()!.Sprite = portrait;
            // The sample cards have no points or duplicates to show.
            card.Transform.FindDeep("Points")!.Object.Active = card.Transform.FindDeep("Duplicates")!.Object.Active = false;
            var drag = card.Add<SquadCard>();
            drag.Kind = kind;
            drag.Portrait = portrait;
            // All cards share this one frame as the source of their replacement.
            drag.Gap = gap.Object;
        }
    }

    /// <summary>
    /// Each slot gets a frame that changes its sprite as a signal, and a masked window that crops
    /// the portrait to leave room for the title below.
    /// </summary>
    private static void AddSlots(RectTransform ground)
    {
        RectTransform row = MakeRow(ground, "Slots", -150);
        foreach ((string title, string kind) in s_Slots)
        {
            RectTransform place = Kit.Place(row, title, Align.Center, 0, 0, 128, 178);
            Image frame = Kit.Show(place, "Card_Empty", isTarget: true);
            // The insets leave a window 116 wide and 136 high, and SquadSlot.OnDrop sizes the
            // portrait to that width.
            RectTransform window = Kit.Over(place, "Window", 6, 36, 6, 6);
            window.Object.Add<Mask>();
            Image portrait = Kit.Show(Kit.Place(window, "Portrait", Align.Center, 0, 0, 40, 40), kind.Length > 0 ? "Icon_Add" : "Icon_Locked");
            Kit.Write(Kit.Place(place, "Title", Align.Lower, 0, 6, 120, 28), title, "Strong", 15, Skin.Inks.Muted, Align.Center);
            var slot = place.Object.Add<SquadSlot>();
            slot.Kind = kind;
            slot.Frame = frame;
            slot.Portrait = portrait;
        }
    }

    /// <summary>
    /// Four cells and three gaps take 4 * 128 + 3 * 24 = 584 units, which just fits the width of
    /// 590. More cards or slots need a wider row.
    /// </summary>
    private static RectTransform MakeRow(RectTransform ground, string name, float y)
    {
        RectTransform row = Kit.Place(ground, name, Align.UpperRight, -24, y, 590, 200);
        var layout = row.Object.Add<Grid>();
        layout.Cell = new Vector2(128, 178);
        layout.Spacing = new Vector2(24, 0);
        return row;
    }
}
