/*
 * Runs the card browser screen: a tab per chapter, a scrolling grid of entries and a sheet for the
 * chosen one. Open loads the skin and calls Build, which makes the canvas anew from m_Side,
 * m_Chapter and m_Entry. Turning a tab, switching side or picking a language changes the state and
 * calls Build again, while choosing an entry just moves the mark and refills the sheet.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>
/// Browses the design data as the game reads it: every card, building, spell, ability and crate with its stats at each level, and the
/// event calendar, in all languages.
/// </summary>
public sealed class Cards : IDeveloperScene
{
    private const float EDGE = 24, TOP = 150, SHEET = 440;

    private readonly Chapter[] m_Chapters =
        [new UnitChapter(), new BuildingChapter(), new SpellChapter(), new AbilityChapter(), new CrateChapter(), new EventChapter()];

    private Faction m_Side = Faction.Brask;
    private int m_Chapter;
    private Entry? m_Entry;
    private SceneObject? m_Root;
    private SheetPanel? m_Sheet;
    private SceneObject? m_Mark;

    public void Open()
    {
        Skin.Load();
        Build();
    }

    /// <summary>Rebuilds everything, since the language or skin may have changed.</summary>
    private void Build()
    {
        // The old canvas goes first, and with it the grid, the mark and the sheet's content;
        // m_Root is null on the first call.
        World.DestroyNow(m_Root);
        Skin.Use(m_Side);
        RectTransform canvas = Kit.AddCanvas("Cards"), ground = Kit.AddBackground(canvas);
        m_Root = canvas.Object;
        Kit.AddTabs(ground, [.. m_Chapters.Select(static chapter => LocUtil.Localize(chapter.Title))], m_Chapter, Turn);

        Entry[] entries = [.. m_Chapters[m_Chapter].Find(m_Side)];
        // The inset of 488 leaves room for the sheet of 440 and a margin of 24 on either side of
        // it.
        RectTransform grid = Kit.ScrollWindow(Kit.Over(ground, "Entries", EDGE, 0, SHEET + EDGE * 2, TOP));
        var layout = grid.Object.Add<Grid>();
        layout.Cell = new Vector2(128, 178);
        layout.Spacing = new Vector2(24, 20);
        layout.Padding = new Vector4(8, 24, 8, 12);
        layout.Align = Align.Upper;
        foreach (Entry entry in entries)
            EntryFrame.Add(grid, entry, frame => Choose(entry, frame));

        RectTransform panel = Kit.Place(ground, "Sheet", Align.UpperRight, -EDGE, -TOP, SHEET, 0);
        // Placed with zero height, the panel is stretched by its anchor and offset down to 24
        // above the ground's bottom.
        panel.AnchorMin = panel.AnchorMin with { Y = 0 };
        panel.OffsetMin = panel.OffsetMin with { Y = EDGE };
        // The previous panel is passed on so that a rebuild within the same chapter keeps its
        // level and rank.
        m_Sheet = new SheetPanel(panel, m_Chapters[m_Chapter], m_Sheet);
        // Entries are new objects after a rebuild, so the last choice is found by ID. If it isn't
        // listed, FindIndex gives -1 and Max turns that into the first entry; with no entries,
        // nothing is chosen.
        int chosen = Math.Max(Array.FindIndex(entries, entry => entry.ID == m_Entry?.ID), 0);
        if (chosen < entries.Length)
            Choose(entries[chosen], grid.Child(chosen));
        AddHead(ground);
    }

    private void Choose(Entry entry, Transform frame)
    {
        m_Entry = entry;
        World.DestroyNow(m_Mark);
        m_Mark = Kit.Show(Kit.Over(frame, "Chosen", -5, -5, -5, -5), "Focus").Object;
        m_Sheet!.Show(entry);
    }

    private void Turn(int chapter)
    {
        m_Chapter = chapter;
        Build();
    }

    /// <summary>Added last, so that the language list opens on top.</summary>
    private void AddHead(RectTransform ground)
    {
        Kit.AddBack(ground);
        Kit.Write(Kit.Place(ground, "Title", Align.UpperLeft, 94, -14, 500, 52), LocUtil.Localize("Text_Cards_Title"), "Title", 36);

        RectTransform side = Kit.Place(ground, "Side", Align.UpperRight, -EDGE, -14, 64, 54);
        Kit.MakeButton(side, "Secondary", SwitchSide);
        // The crest is that of the side the button leads to, not the one on show.
        Kit.Show(Kit.Place(side, "Icon", Align.Center, 0, 4, 34, 34), "Icon_Crest" + Factions.OppositeFaction(m_Side));
        AddLanguages(ground);
    }

    private void AddLanguages(RectTransform ground)
    {
        var list = (RectTransform)World.Copy(Resources.Load<Template>("Kit/Dropdown")!, ground).Transform;
        list.AnchorMin = list.AnchorMax = list.Pivot = Vector2.One;
        list.AnchoredPosition = new Vector2(-EDGE - 76, -15);
        var languages = list.Object.Get<Dropdown>()!;
        string[] codes = [.. LocUtil.GetLanguageCodes()];
        languages.Options.AddRange(codes.Select(static code => LocUtil.Localize(LocUtil.GetLanguageKeyFromCode(code))));
        languages.Value = Array.IndexOf(codes, LocUtil.GetCurrentLanguageCode());
        // The index chosen is valid for codes because the options were added in the same order.
        // Subscribed after Value is set: if that assignment raised Changed, Build would be called
        // from within Build.
        languages.Changed.Add(chosen =>
        {
            LocUtil.SetLanguage(codes[chosen]);
            Build();
        });
    }

    private void SwitchSide()
    {
        m_Side = Factions.OppositeFaction(m_Side);
        Build();
    }
}
