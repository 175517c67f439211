/*
 * Keeps one current screen per scene, reached through a static accessor, and a set of registered
 * tooltips that are closed together when the display changes. The screen's own tooltips are hidden
 * and registered once loading is done; others can join or leave through the static methods, which
 * do nothing while no screen exists.
 */
namespace Ironvale.Game.UI;

/// <summary>Holds a scene's tooltips and closes them when something else starts.</summary>
public sealed class TooltipScreen : SortCanvas
{
    private static TooltipScreen? s_Instance;

    private readonly HashSet<ITooltip> m_Tooltips = [];

    [Authored] public SimpleTooltip? LargeTip { get; private set; }
    [Authored] public SimpleTooltip? MedTip { get; private set; }
    [Authored] public SimpleTooltip? SmlTip { get; private set; }
    [Authored] public ButtonTooltip? ButtonTT { get; private set; }

    /// <summary>Shows a crate's contents.</summary>
    [Authored] public BaseTooltip? CargoTip { get; private set; }

    /// <summary>Shows an event's reward.</summary>
    [Authored] public BaseTooltip? EventRewardTooltip { get; private set; }

    /// <summary>
    /// Unassigned tooltips are dropped by the type filter. The order matters: CloseTopLevel closes
    /// the first open one.
    /// </summary>
    private IEnumerable<BaseTooltip> FromSmallToLarge => new BaseTooltip?[] { SmlTip, MedTip, LargeTip, ButtonTT, CargoTip }.OfType<BaseTooltip>();

    private IEnumerable<BaseTooltip> Own => EventRewardTooltip == null ? FromSmallToLarge : FromSmallToLarge.Append(EventRewardTooltip);

    /// <summary>
    /// The field is not cleared on destruction, so a destroyed screen is filtered out here.
    /// </summary>
    public static TooltipScreen? Get() => s_Instance.Exists() ? s_Instance : null;

    public static void RegisterTooltip(ITooltip tooltip) => Get()?.m_Tooltips.Add(tooltip);

    public static void UnregisterTooltip(ITooltip tooltip) => Get()?.m_Tooltips.Remove(tooltip);

    public void CloseAllTooltips()
    {
        // The array is a snapshot, so closing a tooltip may change the set without disturbing the
        // loop.
        foreach (ITooltip tooltip in m_Tooltips.Where(static tooltip => tooltip.IsOpen()).ToArray())
            tooltip.CloseTooltip();
    }

    /// <summary>Closes the topmost tooltip.</summary>
    public void CloseTopLevel() => FromSmallToLarge.FirstOrDefault(static tooltip => tooltip.IsOpen())?.CloseTooltip();

    protected override void WhenCreated()
    {
        s_Instance = this;
        Display.Changed += CloseAllTooltips;
        base.WhenCreated();
    }

    /// <summary>
    /// Without this, the event would go on calling a destroyed screen.
    /// </summary>
    protected override void WhenDestroyed() => Display.Changed -= CloseAllTooltips;

    protected override void PostLoadStart()
    {
        base.PostLoadStart();
        foreach (BaseTooltip tooltip in Own)
        {
            tooltip.Object.Active = false;
            RegisterTooltip(tooltip);
        }
    }
}
