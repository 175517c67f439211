namespace Ironvale.Game;

/// <summary>The buttons and badges over the base.</summary>
public interface IBaseHud
{
    /// <summary>Shown when the unit screens close.</summary>
    void UnitXPGain(int xp);

    void RefreshStoreBadge();
}
