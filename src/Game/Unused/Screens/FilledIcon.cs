namespace Ironvale.Game.UI;

/// <summary>An icon whose outline and fill are separate images.</summary>
/// <remarks>Unused: no screen carries it.</remarks>
public sealed class FilledIcon : Behaviour
{
    [Authored] public Image? Outline { get; private set; }
    [Authored] public Image? Fill { get; private set; }

    public void ShowOutline(bool show) => Outline!.Object.Active = show;

    public void ShowFill(bool show) => Fill!.Object.Active = show;
}
