/*
 * Shows one of two looks and reports clicks to the ToggleButtonList above it in the tree. A click
 * does not change the button itself: it goes to the list with the button's index, and the list
 * calls SetClick on its buttons, which stores the state and redraws. References are gathered on
 * creation, the index on start.
 */
namespace Ironvale.Game.UI;

/// <summary>One button of a group in which exactly one is selected.</summary>
public sealed class ToggleButton : Behaviour
{
    /// <summary>
    /// Stays -1 until the start, or if the button is not in a list; the list ignores clicks with
    /// -1.
    /// </summary>
    private int m_Index = -1;
    private Button? m_Button;
    private Image? m_Image;
    private ToggleButtonList? m_ToggleButtonList;
    private Text[] m_ChildTexts = [];
    private bool m_IsClicked;

    [Authored] public Color ClickedColor { get; private set; } = Color.White;
    [Authored] public Sprite? ClickedSprite { get; private set; }
    [Authored] public Color ClickedTextColor { get; private set; } = Color.Black;
    [Authored] public Color UnClickedColor { get; private set; } = Color.White;
    [Authored] public Sprite? UnClickedSprite { get; private set; }
    [Authored] public Color UnClickedTextColor { get; private set; } = new(.5f, .5f, .5f);

    /// <summary>Active only while the button is selected.</summary>
    [Authored] public SceneObject? Child { get; private set; }

    [Authored] public Image? IconImage { get; private set; }
    [Authored] public Text? Label { get; private set; }

    public bool IsClicked() => m_IsClicked;

    /// <summary>
    /// Has no effect before WhenCreated has found the button, or if there is none.
    /// </summary>
    public void AddListener(Action action) => m_Button?.Clicked.Add(action);

    public void OnClick()
    {
        // The selected button ignores clicks, so a click can't leave the group without a
        // selection.
        if (m_IsClicked)
            return;
        AudioManager.Instance?.PlayButtonSound(AudioManager.ButtonType.TOGGLE);
        m_ToggleButtonList?.OnClick(m_Index);
    }

    public void SetClick(bool clicked)
    {
        m_IsClicked = clicked;
        UpdateState();
    }

    public void UpdateState()
    {
        // Without an image nothing is redrawn, texts and child included. A SetClick before
        // creation also ends here: the state is stored but only shown by a later update.
        if (m_Image == null)
            return;
        m_Image.Color = m_IsClicked ? ClickedColor : UnClickedColor;
        m_Image.Sprite = m_IsClicked ? ClickedSprite : UnClickedSprite;
        foreach (Text text in m_ChildTexts)
        {
            // A text that follows the skin gets an ink instead of a fixed colour.
            if (text.Get<SkinInk>() is { } ink)
                ink.Ink = m_IsClicked ? Ink.OnAccent : Ink.Muted;
            else
                text.Color = m_IsClicked ? ClickedTextColor : UnClickedTextColor;
        }

        Child?.Active = m_IsClicked;
    }

    public void SetImage(Sprite? sprite)
    {
        if (IconImage == null)
            Log.Error($"m_IconImage in ToggleButton({m_Button?.Object.Name}) is null.");
        else
            IconImage.Sprite = sprite;
    }

    public void SetText(string text)
    {
        if (Label == null)
            Log.Error($"m_Text in ToggleButton({m_Button?.Object.Name}) is null.");
        else
            Label.Value = text;
    }

    protected override void WhenCreated()
    {
        m_Image = Get<Image>();
        m_Button = Get<Button>();
        m_ToggleButtonList = Object.GetAbove<ToggleButtonList>();
        // Gathered once, so texts added later are not recoloured.
        m_ChildTexts = [.. Object.GetAllBelow<Text>()];
        // Must come after m_Button is set, or the listener would be dropped.
        AddListener(OnClick);
    }

    protected override void WhenStarted() => m_Index = m_ToggleButtonList?.GetToggleButtonIndex(this) ?? -1;
}
