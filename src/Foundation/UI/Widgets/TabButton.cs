namespace Ironvale.Game.UI;

/// <summary>A tab: selecting it shows its panel and deselects the other tabs. All its parts are optional.</summary>
public sealed class TabButton : Behaviour
{
    private bool m_IsSelected;

    /// <summary>Both colours are for labels that don't follow the skin.</summary>
    [Authored] public Color SelectedTextColor { get; private set; } = Color.Black;
    [Authored] public Color DeselectedTextColor { get; private set; } = Color.White;

    /// <summary>Shown while the tab is selected.</summary>
    [Authored] public Image? Selected { get; private set; }

    /// <summary>Shown while it is not.</summary>
    [Authored] public Image? DeselectedMask { get; private set; }

    [Authored] public Text? Label { get; private set; }
    [Authored] public SceneObject? CorrespondingPanel { get; private set; }

    public bool IsSelected() => m_IsSelected;

    public void Select()
    {
        Show(true);
        foreach (Transform neighbour in Transform.Parent?.Children ?? [])
        {
            if (neighbour != Transform)
                neighbour.Get<TabButton>()?.Deselect();
        }
    }

    public void Deselect() => Show(false);

    private void Show(bool selected)
    {
        m_IsSelected = selected;
        Selected?.Object.Active = selected;
        DeselectedMask?.Object.Active = !selected;
        CorrespondingPanel?.Active = selected;
        if (Label == null)
            return;
        if (Label.Get<SkinInk>() is { } ink)
            ink.Ink = selected ? Ink.OnAccent : Ink.Muted;
        else
            Label.Color = selected ? SelectedTextColor : DeselectedTextColor;
        Label.Object.GetBelow<Shadow>(inactive: true)?.Enabled = selected;
    }
}
