using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the tutorial's tips: a tooltip next to a target, or a panel at a fixed place.</summary>
public sealed class TutorialTips : TutorialCanvas
{
    private static TutorialTips? s_Singleton;

    /// <summary>The fixed places, in the order of <see cref="Area"/>.</summary>
    [Authored] private RectTransform[] m_TextLocators = [];
    [Authored] private RectTransform m_TipPanel = null!;
    [Authored] private Text m_TipText = null!;
    [Authored] private TutorialTooltip m_TutorialToolTip = null!;

    /// <summary>Set while the panel is closing.</summary>
    private bool m_TurnOff;
    private Func<Vector2>? m_Anchor;

    /// <summary>The side of its anchor on which a tooltip opens.</summary>
    public enum Area
    {
        Top,
        Right,
        Bottom,
        Left,
        Center,
        TopRight,
        TopLeft,
        BottomRight,
        BottomLeft,
    }

    /// <summary>A place on the screen for a tip without a target.</summary>
    public enum FixedLocation
    {
        Top,
        Right,
        Bottom,
        Left,
        Center,
        TopRight,
        TopLeft,
        BottomRight,
        BottomLeft,
    }

    /// <summary>After the input blocker, whose arrow is the anchor of most tips.</summary>
    public override int Order => base.Order + 1;

    public TutorialTooltip ToolTip => m_TutorialToolTip;

    public static TutorialTips? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public RectTransform GetLocator(FixedLocation location) => m_TextLocators[(int)location];

    /// <summary>Replaces the tooltip with one that follows an anchor, given in pixels. A tip without a text shows nothing.</summary>
    public void Open(Data tip, Func<Vector2> anchor)
    {
        CloseToolTip();
        if (!tip.IsValid())
            return;
        SimpleTooltipData data = CreateToolTipData(tip);
        data.position = new Vector3(anchor(), 0);
        OpenToolTip(data);
        m_Anchor = anchor;
    }

    public SimpleTooltipData CreateToolTipData(Data tip) => m_TutorialToolTip.CreateData(tip);

    public void OpenToolTip(SimpleTooltipData data)
    {
        Object.Active = true;
        m_TipPanel.Object.Active = false;
        m_TutorialToolTip.OpenTooltip(data);
    }

    public bool IsToolTipOpen() => m_TutorialToolTip.IsOpen();

    public void CloseToolTip()
    {
        m_Anchor = null;
        m_TutorialToolTip.CloseTooltip();
        Object.Active = false;
    }

    public void ShowConvoTip(Data tip)
    {
        m_TurnOff = false;
        Object.Active = true;
        UIZoopAnimation.StartZoop(m_TipPanel.Object, true);
        LocUtil.AssignText(m_TipText, tip.GetText());
        m_TipPanel.SetParent(m_TextLocators[(int)tip.m_Area], keepWorld: false);
    }

    public void HideConvoTips()
    {
        m_TurnOff = true;
        UIZoopAnimation.StartZoop(m_TipPanel.Object, false, TurnOff);
    }

    protected override void WhenCreated()
    {
        s_Singleton = this;
        base.WhenCreated();
        CloseToolTip();
    }

    protected override void AfterFrame()
    {
        if (m_Anchor != null)
            m_TutorialToolTip.MoveTo(m_Anchor());
    }

    private void TurnOff()
    {
        if (m_TurnOff)
            Object.Active = false;
    }

    /// <summary>A tip as steps hold it.</summary>
    public sealed class Data
    {
        public Area m_Area;
        [TextKey] public string m_TextLocKey = "";

        /// <summary>Shown as it is while there is no key.</summary>
        public string m_TextTesting = "";

        public bool IsValid() => m_TextLocKey.Length > 0 || m_TextTesting.Length > 0;

        public string GetText() => m_TextLocKey.Length > 0 ? LocUtil.Localize(m_TextLocKey) : m_TextTesting;
    }
}
