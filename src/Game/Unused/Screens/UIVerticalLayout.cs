namespace Ironvale.Game.Core.UI;

/// <summary>Arranges children from bottom to top.</summary>
/// <remarks>Unused: retired in favour of UILayout.</remarks>
public sealed class UIVerticalLayout : UIAxisLayout
{
    public enum Alignment
    {
        Center,
        Bottom,
        Top,
        Stretch,
    }

    [Authored] public Alignment Align { get; set; }

    private protected override Axis Axis => Axis.Vertical;

    private protected override Rule How => (Rule)Align;
}
