namespace Ironvale.Game.Core.UI;

/// <summary>Children above each other, the first one lowest.</summary>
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
