namespace Ironvale.Game;

/// <summary>The buttons and badges over the base.</summary>
public interface IBaseHud
{
    /// <summary>Shown when the unit screens close.</summary>
    void UnitXPGain(int xp);

    void RefreshStoreBadge();

    /// <summary>Lets the experience of a finished building fly to the player's level.</summary>
    void CelebrateBuilding(PlayerBuilding building);
}
