namespace Ironvale.Game.UI;

/// <summary>A screen that changes what is shown around it. Nothing needs to be restored: <see cref="HudArranger"/> asks the open screens anew.</summary>
public interface IArrangesHud
{
    /// <summary>Whether its surroundings stay while it fades out, because another page may follow. Otherwise the next ones already show behind it.</summary>
    bool HoldsWhileClosing => false;

    bool IsOpen();

    /// <param name="below">What the screens below have asked for.</param>
    Surroundings Arrange(Surroundings below);
}
