/*
 * Shows one page at a time under a shared title bar and a row of tabs. Open loads the skin and
 * calls Build; later, Turn and SwitchSide change one field each and call Build again. The page and
 * the side live in fields, so they outlast the canvas that each build throws away.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>All UI controls in all their states, in both skins and several scripts.</summary>
public sealed class Widgets : IDeveloperScene
{
    /// <summary>
    /// The order here is the order of the tabs, and m_Page is an index into it.
    /// </summary>
    private readonly IWidgetPage[] m_Pages = [new ButtonPage(), new ControlPage(), new ListPage(), new TypePage(), new IconPage(), new TemplatePage()];
    private Faction m_Side = Faction.Brask;
    private int m_Page;
    private SceneObject? m_Root;

    public void Open()
    {
        Skin.Load();
        Build();
    }

    /// <summary>Rebuilds everything, because texts get their colours when they are created.</summary>
    private void Build()
    {
        World.DestroyNow(m_Root);
        // Must come before any element is made, as Kit reads the inks of the skin in use while it
        // creates texts.
        Skin.Use(m_Side);
        RectTransform canvas = Kit.AddCanvas("Widgets"), ground = Kit.AddBackground(canvas);
        m_Root = canvas.Object;
        AddHead(ground);
        Kit.AddTabs(ground, [.. m_Pages.Select(static page => page.Title)], m_Page, Turn);
        // The top margin of 150 clears the tab line, which ends 135 below the top.
        m_Pages[m_Page].Fill(Kit.Over(ground, m_Pages[m_Page].Title, 24, 16, 24, 150));
    }

    private void AddHead(RectTransform ground)
    {
        Kit.AddBack(ground);
        Kit.Write(Kit.Place(ground, "Title", Align.UpperLeft, 94, -14, 400, 52), "Widgets", "Title", 36);
        RectTransform skin = Kit.Place(ground, "Skin", Align.UpperRight, -24, -14, 190, 52);
        Kit.MakeButton(skin, "Secondary", SwitchSide);
        Kit.Label(skin, m_Side == Faction.Brask ? "To Skarn" : "To Ironvale", Skin.Inks.Text);
    }

    private void Turn(int page)
    {
        m_Page = page;
        Build();
    }

    private void SwitchSide()
    {
        m_Side = Factions.OppositeFaction(m_Side);
        Build();
    }
}
