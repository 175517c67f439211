namespace Ironvale.Game.Core.UI;

/// <summary>Arranges children side by side.</summary>
/// <remarks>Unused: retired in favour of UILayout.</remarks>
public sealed class UIHorizontalLayout : UIAxisLayout
{
    public enum Alignment
    {
        Center,
        Left,
        Right,
        Stretch,
    }

    [Authored] public Alignment Align { get; set; }

    private protected override Axis Axis => Axis.Horizontal;

    private protected override Rule How => (Rule)Align;
}
