namespace Ironvale.Game.UI;

/// <summary>A tooltip that can be closed.</summary>
public interface ITooltip
{
    bool IsOpen();

    void CloseTooltip();
}
