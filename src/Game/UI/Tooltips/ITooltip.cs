namespace Ironvale.Game.UI;

/// <summary>Something that explains and can be asked to go away.</summary>
public interface ITooltip
{
    bool IsOpen();

    void CloseTooltip();
}
